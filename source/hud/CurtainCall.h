#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"

class AudioClip;
class Character;
class MapData;
class Song;

// One way to celebrate a song, for an accuracy of at least `leastAccuracy`. The children of this object are the decorations.
class Ovation : public Component {
 public:
  float leastAccuracy = 0;  // percent
  std::string headline;
  Ref<AudioClip> fanfare;
  int bpm = 0;                                      // tempo of the fanfare, in beats per minute
  Ref<SceneObject> onPlayersHead, onOpponentsHead;  // templates of the hats that the singers get; null: none
  int audience = 0;                                 // number of spectators
  int singsEvery = 0;                               // beats between two of the player's happy poses; 0: the player only bobs
  int sulksEvery = 0;  // beats between two of the opponent's sulking poses; 0: the opponent only bobs

  static void Describe(Type<Ovation>& type);
};

// The celebration on the result panel of a won song or story week: the singers leave the stage, jump up behind the panel and
// dance to the music, with the player's singer in the middle. The audience hops below, and a fanfare sounds in the song's
// key. So players see how well the song went before they read a number.
class CurtainCall : public Component {
 public:
  std::vector<Ref<Ovation>> ovations;      // sorted from the best result to the worst
  std::vector<Ref<SceneObject>> audience;  // spectators; after a poor result, only the first few are shown
  Ref<Text> headline;
  Ref<SceneObject> edge;  // top edge of the panel; the camera moves until the stage's floor meets this edge
  Ref<SceneObject> playersPlace, opponentsPlace, partnersPlace;  // where the singers stand, and their scale

  void Begin(float accuracy, const Song& song);

  void OnLateUpdate() override;
  static void Describe(Type<CurtainCall>& type);

 private:
  float HeightAtEdge() const;
  void LiftStage(const Character& player) const;
  void CallSingers() const;
  static void Crown(const Ref<Character>& singer, const Ref<SceneObject>& hat);
  float Tempo() const;
  int CurrentBeat() const;
  void Dance(int beat) const;
  Routine DanceRoutine();

  Ref<Ovation> ovation;
  float cameraSize = 0, heightAtEdge = 0;  // values of the previous frame
};
