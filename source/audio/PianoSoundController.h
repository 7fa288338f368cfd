#pragma once

#include <vector>

#include "core/SceneObjectPool.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// Plays single notes, for whoever is tried out. Each lane is an instrument: a clip, and the note (in semitones) at which it
// sounds as it was recorded. Notes overlap, and fade when their time is over.
class PianoSoundController : public Component {
 public:
  static constexpr int START_INDEX_NOTE = 21, END_INDEX_NOTE = 108;  // of a piano

  Ref<AudioClip> Instrument1;                     // in place of a clip that is missing
  std::vector<Ref<AudioClip>> customInstruments;  // by lane
  std::vector<int> InstOffsets = {48, 50, 52, 54};

  void PlaySound(int note, float length, float volume, const Ref<AudioClip>& clip, int instrument);
  void SetInstOffsets(const std::vector<int>& offsets);  // four, or the usual ones

  // A piano has a clip for each key. Beyond its ends Instrument1 takes over, which somebody may tune on the screen.
  std::vector<Ref<AudioClip>> listPianoNotes;
  int offsetInst = 60;
  Ref<Slider> offsetInstSlider;
  Ref<Text> offsetInstText;
  void playSound(int note, float length, float volume);
  void UpdateOffsetInst();

  void OnWake() override;
  static void Describe(Type<PianoSoundController>& type);

 private:
  void Strike(const Ref<AudioClip>& clip, int semitones, float length, float volume);
  SceneObject& TakeSource();
  Routine backSoundToCache(Ref<SceneObject> object, float length);
  void ShowOffsetInst();

  SceneObjectPool soundPool;
};
