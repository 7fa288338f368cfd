#pragma once

#include <map>

#include "gameplay/GameController.h"

class CharacterSimulatorMusicController;
class PianoSoundController;

// Lets players try out a singer on one of the singer's songs. There is no music: each note that is touched sounds in the
// singer's voice, and the song waits for the finger. An early tap takes the next note, and the song jumps ahead to it. So no
// note is ever missed, and nobody loses.
class CharacterTestSimulatorGameController : public GameController {
 public:
  Ref<PianoSoundController> piano;
  Ref<SceneObject> seat;  // where the singer stands
  float tallest = 3.2f;   // largest height of a singer, in world units; taller ones are scaled down to fit below the lamp
  Ref<SceneObject> waitingMark;  // a ring and a pointing hand, shown at the note that waits for a finger
  // How far the next note is past the hit line when the song stops and waits for the player's tap, in world units. Below 0:
  // the note hasn't reached the line yet.
  float waitLineOffset = -0.2f;

  void PrepareMode() override;
  void HandleTouch() override;
  void HandleTouchSuccessNote(BoxBase&) override {}
  void HandleMissNote(BoxBase&) override {}

  void OnStart() override;
  static void Describe(Type<CharacterTestSimulatorGameController>& type);

 private:
  void PutSingerOnStage();
  void LoadCharacterVoices();
  void OnTouchedBox(BoxBase* box);
  void OnState(GameState state);

  CharacterSimulatorMusicController& Clock() const;
  BoxBase* NextNote(int lane) const;
  BoxBase* TakeNextNote(int lane);
  void WaitForFinger();

  std::map<int, Ref<BoxBase>> heldNotes;  // by finger
};
