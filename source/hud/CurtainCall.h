#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"

class AudioClip;
class Character;
class MapData;
class Song;

// What the harbour makes of a song that went like this. What hangs below it is thrown, hung up or washed ashore.
class Ovation : public Component {
 public:
  float leastAccuracy = 0;  // percent
  std::string headline;
  Ref<AudioClip> fanfare;
  Ref<SceneObject> onPlayersHead, onOpponentsHead;  // templates of what lands there
  int audience = 0;                                 // so many come to clap
  int singsEvery = 0;  // beats from one of the player's poses to the next; 0: the player only bobs
  int sulksEvery = 0;  // the same for the opponent, who takes it badly

  static void Describe(Type<Ovation>& type);
};

// A won song is not over yet: the singers leave the stage, jump up behind the panel and dance, whoever has won in the
// middle. The audience claps below, and the fanfare is in the song's key. How well it went is seen before a number is read.
class CurtainCall : public Component {
 public:
  std::vector<Ref<Ovation>> ovations;      // the best first
  std::vector<Ref<SceneObject>> audience;  // the keenest first
  Ref<Text> headline;
  Ref<SceneObject> edge;                                         // to which the stage's floor comes
  Ref<SceneObject> playersPlace, opponentsPlace, partnersPlace;  // where they stand, and how large

  void Begin(float accuracy, const Song& song);

  void OnLateUpdate() override;
  static void Describe(Type<CurtainCall>& type);

 private:
  float HeightAtEdge() const;
  void LiftStage(const Character& player) const;
  void CallSingers() const;
  static void Crown(const Ref<Character>& singer, const Ref<SceneObject>& hat);
  Routine DanceRoutine();

  Ref<Ovation> ovation;
  float cameraSize = 0, heightAtEdge = 0;  // in the frame before
};
