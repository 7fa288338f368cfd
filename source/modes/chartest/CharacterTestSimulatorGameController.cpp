#include "modes/chartest/CharacterTestSimulatorGameController.h"

#include <algorithm>
#include <tuple>

#include "audio/PianoSoundController.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/touch/Input.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "modes/chartest/CharacterSimulatorMusicController.h"
#include "modes/chartest/Shell.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "state/LevelController.h"
#include "tuning/GameConstants.h"

REGISTER_TYPE(CharacterTestSimulatorGameController);

static constexpr size_t LANES = 4;

void CharacterTestSimulatorGameController::OnStart() {
  LevelController::ins->isSwapCharacter = false;  // the singer always sings the player's notes
  PutSingerOnStage();
  LoadCharacterVoices();
  onTouchBox.Add(this, &CharacterTestSimulatorGameController::OnTouchedBox);
  onGameState.Add(this, &CharacterTestSimulatorGameController::OnState);
  GameController::OnStart();
}

// Shows the hit line from the start, because the singing shells are attached to it.
void CharacterTestSimulatorGameController::PrepareMode() { lines->tTapArea->Show(); }

// --- who sings -------------------------------------------------------------------------------------------------------

void CharacterTestSimulatorGameController::PutSingerOnStage() {
  const CharacterData& character = LevelController::ins->GetCurrentCharacter();
  Character& singer = Instantiate(character.characterTemplate->Need<Character>(), seat.get());
  const float height = singer.GetHeight() * singer.Object().WorldScale().y;
  singer.Object().scale *= std::min(singer.characterSelectionScale, tallest / height);
  mapData->myPlayer = singer;
}

void CharacterTestSimulatorGameController::LoadCharacterVoices() {
  const LevelController& session = *LevelController::ins;
  const CharacterData& character = session.GetCurrentCharacter();
  piano->customInstruments = character.voices;
  piano->customInstruments.resize(LANES);
  for (Ref<AudioClip>& voice : piano->customInstruments)
    if (!voice) voice = piano->Instrument1;
  piano->SetInstOffsets(character.GetInstOffsets(session.GetCurrentSong()->id));
}

void CharacterTestSimulatorGameController::OnTouchedBox(BoxBase* box) {
  if (box->isOpponent) return;
  const Ref<AudioClip>& voice = piano->customInstruments.at(static_cast<size_t>(box->lane));
  piano->PlaySound(box->midi, box->midiLengthNote, 1, voice, box->lane);
  for (Shell* shell : lines->tTapArea->AllBelow<Shell>())
    if (shell->lane == box->lane) shell->Sing(*box);
}

// --- the song that waits ---------------------------------------------------------------------------------------------

CharacterSimulatorMusicController& CharacterTestSimulatorGameController::Clock() const {
  return static_cast<CharacterSimulatorMusicController&>(*musicController);
}

void CharacterTestSimulatorGameController::HandleTouch() {
  std::map<int, Ref<BoxBase>> held;
  for (const Touch& touch : engine->input.Touches()) {
    if (touch.HasEnded()) continue;
    const glm::vec2 point = Camera::Main()->ToWorld(touch.position);
    BoxBase* note = heldNotes[touch.slot].get();
    if (touch.phase == Touch::Phase::BEGAN)
      note = timeline->IsPressLine(point) ? TakeNextNote(timeline->BoardAt(point).LaneAt(point.x)) : nullptr;
    if (!note || note->IsTouchEnd()) continue;
    note->longTouchedBox();
    held[touch.slot] = note;
  }
  for (const auto& [finger, note] : std::exchange(heldNotes, held))
    if (note && !held.contains(finger)) note->touchEnd();
  WaitForFinger();
}

// Returns the earliest untouched note of any lane. In a chord, the note in the given lane comes first.
BoxBase* CharacterTestSimulatorGameController::NextNote(int lane) const {
  std::vector<BoxBase*> notes = timeline->ActiveBoxes();
  std::erase_if(notes, [](const BoxBase* note) { return note->isTouched || note->isOpponent; });
  const auto next = std::ranges::min_element(
      notes, {}, [lane](const BoxBase* note) { return std::tuple(note->noteStartTime, note->lane != lane, note->lane); });
  return next == notes.end() ? nullptr : *next;
}

// Hits the next note, even if it is still far from the hit line, and rates it by that distance. Then the song jumps ahead to
// the time of the note.
BoxBase* CharacterTestSimulatorGameController::TakeNextNote(int lane) {
  BoxBase* note = NextNote(lane);
  if (!note) return nullptr;
  note->midi += (lane - note->lane) * GameConstants::CHARACTER_TEST_PITCH_STEP;
  note->touchedBox();
  Clock().SetTimePlayMusic(std::max(GetCurrentTimePlay(), NoteTimeline::TimeOnLine(*note)));
  timeline->MoveBoxes();
  ResumeTutorial();
  return note;
}

// Pauses the song when the next note is just before the hit line, until the player taps. The song clock never runs past the
// time `waitsAt`, so that even in a very long frame no note can pass the line. While no note is on the screen, `waitsAt` is
// calculated as if one appeared now.
void CharacterTestSimulatorGameController::WaitForFinger() {
  const BoxBase* next = NextNote(0);
  const float nextTime = next ? NoteTimeline::TimeOnLine(*next) : timeline->SpawnTime();
  Clock().waitsAt = nextTime + waitLineOffset / timeline->boxSpeed;
  if (!next)
    ResumeTutorial();
  else if (GetCurrentTimePlay() >= Clock().waitsAt)
    PauseTutorial();
  const bool isWaiting = gameState == GameState::PAUSE_TUTORIAL;
  waitingMark->SetActive(isWaiting);
  if (!isWaiting) return;
  const glm::vec3 place = next->Object().WorldPosition();
  waitingMark->SetWorldPosition(place);
  // The mark contains a pointing hand, which must be on the side towards the middle of the screen.
  waitingMark->scale.x = place.x > 0 ? -1 : 1;
}

// Makes sure that the game always resumes with the usual countdown, even if the player paused it while the song was stopped
// at a note. After the countdown, the song stops at that note again.
void CharacterTestSimulatorGameController::OnState(GameState state) {
  if (state == GameState::PAUSE) ResumeTutorial();
}

void CharacterTestSimulatorGameController::Describe(Type<CharacterTestSimulatorGameController>& type) {
  type.Base<GameController>()
      .Field("piano", &CharacterTestSimulatorGameController::piano)
      .Field("seat", &CharacterTestSimulatorGameController::seat)
      .Field("tallest", &CharacterTestSimulatorGameController::tallest)
      .Field("waitingMark", &CharacterTestSimulatorGameController::waitingMark)
      .Field("waitLineOffset", &CharacterTestSimulatorGameController::waitLineOffset);
}
