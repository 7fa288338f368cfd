#pragma once

#include <string>
#include <vector>

#include "audio/IBeatTickReceiver.h"
#include "challenges/ChallengeItemController.h"

// The map of challenges: a sea chart with a harbour for each challenge, dotted lines between the harbours, and a boat at the
// latest challenge. When the player has passed this challenge, the boat sails on by itself. If the route forks, the boat
// stops at the fork, and the player chooses the next harbour.
class SeaChart : public Component, public IBeatTickReceiver {
 public:
  // The places of the harbours on the map: one child for each, named after the harbour's id. If the route splits after a
  // harbour, its child contains an object "Fork".
  Ref<SceneObject> lands;
  Ref<SceneObject> dot;  // template for one dot of the dotted lines
  Ref<Sprite> sailed, open, closed;
  Ref<SceneObject> boat;
  Ref<SceneObject> night;  // darkness over the lower part of the map, which isn't open yet
  Color dark;              // tint of harbours that aren't open yet
  Ref<ScrollView> window;  // shows a part of the map, and scrolls with the boat
  Ref<ChallengeAchievementDetail> detail;
  Ref<SceneObject> hint;  // shown when the player has to choose one of several routes

  // To build the map, call PlaceHarbour for each harbour and PlaceFork for each fork, beginning with the first harbour. Then
  // call PlaceBoat.
  void PlaceHarbour(ChallengeItemController& harbour);
  void PlaceFork(SceneObject& fork);
  void PlaceBoat(SceneObject& newMap);

  void Tick(int bpm) override;  // on each beat, pulses the dotted lines to challenges that are open but not passed yet
  void OnWake() override;
  static void Describe(Type<SeaChart>& type);

 private:
  bool PlaceOnMap(SceneObject& stop, const std::string& land);
  void DrawRoute(const SceneObject& stop, const Ref<Sprite>& look);
  void MoveDarkness();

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

  Ref<SceneObject> map;    // the root of the map: the first harbour, with all others and the forks below it in the tree
  Ref<SceneObject> berth;  // the harbour or fork where the boat is, or to which it is sailing
  std::vector<Ref<SceneObject>> openWays;
};
