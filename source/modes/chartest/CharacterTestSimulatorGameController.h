#pragma once

#include <map>

#include "gameplay/GameController.h"

class CharacterSimulatorMusicController;
class PianoSoundController;

// Tries out a singer on one of their songs. There is no music: each note that is touched sounds in the singer's voice, and
// the song waits for the finger. A finger before its time takes the next note, and the song goes on from there. So nothing
// is ever missed, and nobody loses.
class CharacterTestSimulatorGameController : public GameController {
 public:
  Ref<PianoSoundController> piano;
  Ref<SceneObject> seat;         // the singer stands here
  float tallest = 3.2f;          // in world units: whoever is taller would hit the lamp
  Ref<SceneObject> waitingMark;  // lies round the note that waits
  float waitLineOffset = -0.2f;  // world units from the hit line to where a note waits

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
