#include "audio/PianoSoundController.h"

#include <cmath>

#include "engine/motion/Tween.h"
#include "engine/sound/AudioSource.h"

static constexpr float FADE = 0.3f;          // seconds
static constexpr int LOWEST_OF_OFFSET = 45;  // the note at which Instrument1 was recorded, if offsetInst is 0

void PianoSoundController::PlaySound(int note, float length, float volume, const Ref<AudioClip>& clip, int instrument) {
  Strike(clip, note - InstOffsets.at(static_cast<size_t>(instrument)), length, volume);
}

void PianoSoundController::Strike(const Ref<AudioClip>& clip, int semitones, float length, float volume) {
  SceneObject& object = TakeSource();
  AudioSource& source = object.Need<AudioSource>();
  source.Stop();
  source.clip = clip;
  source.volume = volume;
  source.pitch = std::exp2(static_cast<float>(semitones) / 12);
  source.Play();
  Run(backSoundToCache(object, length));
}

SceneObject& PianoSoundController::TakeSource() {
  if (SceneObject* used = soundPool.GetItem()) return *used;
  SceneObject& object = Object().AddChild("Note");
  object.Add<AudioSource>();
  soundPool.Add(object);
  return object;
}

Routine PianoSoundController::backSoundToCache(Ref<SceneObject> object, float length) {
  co_await Seconds(length);
  co_await Finished(TweenFloat(object->Need<AudioSource>(), &AudioSource::volume, 0, FADE));
  soundPool.ReturnItem(*object);
}

void PianoSoundController::SetInstOffsets(const std::vector<int>& offsets) {
  InstOffsets = offsets.size() == 4 ? offsets : std::vector<int>{60, 62, 64, 66};
}

// --- the piano -------------------------------------------------------------------------------------------------------

void PianoSoundController::playSound(int note, float length, float volume) {
  if (note >= START_INDEX_NOTE && note <= END_INDEX_NOTE)
    return Strike(listPianoNotes.at(static_cast<size_t>(note - START_INDEX_NOTE)), 0, length, volume);
  Log::Warning("PLAY UNWANT NOTE ID {}", note);
  Strike(Instrument1, note - LOWEST_OF_OFFSET - offsetInst, length, volume);
}

void PianoSoundController::OnWake() {
  if (offsetInstSlider) offsetInstSlider->SetWithoutCallback(static_cast<float>(offsetInst));
  ShowOffsetInst();
}

void PianoSoundController::UpdateOffsetInst() {
  offsetInst = static_cast<int>(offsetInstSlider->value);
  ShowOffsetInst();
}

void PianoSoundController::ShowOffsetInst() {
  if (offsetInstText) offsetInstText->text = "Offset: " + std::to_string(offsetInst);
}

void PianoSoundController::Describe(Type<PianoSoundController>& type) {
  type.Field("Instrument1", &PianoSoundController::Instrument1)
      .Field("customInstruments", &PianoSoundController::customInstruments)
      .Field("InstOffsets", &PianoSoundController::InstOffsets)
      .Field("listPianoNotes", &PianoSoundController::listPianoNotes)
      .Field("offsetInstSlider", &PianoSoundController::offsetInstSlider)
      .Field("offsetInstText", &PianoSoundController::offsetInstText)
      .Action("UpdateOffsetInst", &PianoSoundController::UpdateOffsetInst);
}
REGISTER_TYPE(PianoSoundController);
