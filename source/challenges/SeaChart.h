#pragma once

#include <string>
#include <vector>

#include "audio/IBeatTickReceiver.h"
#include "challenges/ChallengeItemController.h"

// How the chart looks: where harbours lie, which of them are lit, the dotted ways between them, and the boat. It lies where
// the player has chosen a goal last. Once that has been passed it sails on by itself, and where the way parts it waits.
class SeaChart : public Component, public IBeatTickReceiver {
 public:
  Ref<SceneObject> lands;  // a child for each harbour, named by its id; in it a "Fork" if the way parts behind it
  Ref<SceneObject> dot;    // of a way: a template
  Ref<Sprite> sailed, open, closed;
  Ref<SceneObject> boat;
  Ref<SceneObject> night;  // lies over all that can't be reached yet, up from the lower edge,
  Color dark;              // and on each closed land
  Ref<ScrollView> window;  // follows the boat
  Ref<ChallengeAchievementDetail> detail;
  Ref<SceneObject> hint;  // for whoever has to choose

  // Each after the one from which the way leads there, and then the boat.
  void Place(ChallengeItemController& harbour);
  void PlaceFork(SceneObject& fork);
  void SetOut(SceneObject& newMap);

  void Tick(int bpm) override;  // lights run along the ways that are open
  void OnWake() override;
  static void Describe(Type<SeaChart>& type);

 private:
  bool PutOnLand(SceneObject& stop, const std::string& land);
  void LayWay(const SceneObject& stop, const Ref<Sprite>& look);
  void LiftNight();

  ChallengeItemController* FindHarbour(const std::string& id) const;
  ChallengeItemController* FindNext(const ChallengeItemController& here) const;
  Routine SailOnRoutine(Ref<ChallengeItemController> next);
  void OnGoalShown(BaseChallenge& challenge, ChallengeAchievement& goal);

  glm::vec2 At(const SceneObject& stop, const char* place) const;
  std::vector<glm::vec2> WayBack(const SceneObject& from, const SceneObject& to) const;
  void Sail(SceneObject& stop);
  void Turn(float ahead);
  void Moor();
  void MoveBoat(glm::vec2 place);

  Ref<SceneObject> map;    // the first harbour, and below it all others
  Ref<SceneObject> berth;  // the harbour or fork where the boat is, or where it goes
  std::vector<Ref<SceneObject>> openWays;
};
