#pragma once

#include <vector>

#include "core/SceneObjectPool.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// Plays single notes when players try out a character. Each lane has its own instrument: a sound, and the note (in
// semitones) at which it was recorded. Notes may overlap, and fade out at their end.
class PianoSoundController : public Component {
 public:
  static constexpr int START_INDEX_NOTE = 21, END_INDEX_NOTE = 108;  // the lowest and the highest note of a piano

  Ref<AudioClip> Instrument1;                       // used for lanes without a sound of their own
  std::vector<Ref<AudioClip>> customInstruments;    // one sound for each lane
  std::vector<int> InstOffsets = {48, 50, 52, 54};  // for each lane: the note at which its clip was recorded

  void PlaySound(int note, float length, float volume, const Ref<AudioClip>& clip, int instrument);
  // Sets InstOffsets to one note for each of the four lanes. If there aren't four notes, uses 60, 62, 64 and 66.
  void SetInstOffsets(const std::vector<int>& offsets);

  // The sounds of a piano, one for each key. Notes below the lowest key or above the highest key are played with Instrument1
  // at another pitch, which offsetInstSlider can raise or lower.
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
