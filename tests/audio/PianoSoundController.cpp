#include "audio/PianoSoundController.h"

#include "TestGame.h"
#include "engine/files/Resources.h"
#include "engine/sound/AudioSource.h"

namespace {

class PianoSoundControllerTest : public TestGame {
 protected:
  PianoSoundControllerTest()
      : TestGame(true), piano(Build(R"({"PianoSoundController": {}})").Need<PianoSoundController>()) {}

  std::vector<AudioSource*> Sources() { return piano.Object().AllBelow<AudioSource>(); }

  PianoSoundController& piano;
  Ref<AudioClip> voice = game->resources.Load<AudioClip>("Audio/voices/otter-2");
};

TEST_F(PianoSoundControllerTest, PitchDependsOnRecordedNoteOfInstrument) {
  piano.SetInstOffsets({1, 2, 3});  // ignored: there must be one for each lane
  const struct {
    int note, instrument;
    float pitch;
  } CASES[] = {{60, 0, 1}, {72, 0, 2}, {54, 0, 0.7071f}, {66, 3, 1}, {61, 1, 0.9439f}};
  for (const auto& c : CASES) {
    piano.PlaySound(c.note, 0, 1, voice, c.instrument);
    EXPECT_NEAR(Sources().back()->pitch, c.pitch, 0.0001) << c.note;
  }
  piano.listPianoNotes.assign(88, voice);
  piano.Instrument1 = voice;
  piano.playSound(108, 0, 1);
  EXPECT_EQ(Sources().back()->pitch, 1) << "the piano must use the clip of the key itself";
  piano.playSound(117, 0, 1);
  EXPECT_EQ(Sources().back()->pitch, 2) << "notes beyond the piano's keys must use Instrument1 at another pitch";
}

TEST_F(PianoSoundControllerTest, NotesOverlapFadeOutAndReuseSources) {
  piano.SetInstOffsets({71, 71, 71, 71});
  piano.PlaySound(71, 0.5f, 1, voice, 0);
  Wait(0.1);
  piano.PlaySound(74, 0.5f, 1, voice, 1);
  ASSERT_EQ(Sources().size(), 2);
  Wait(0.45);
  EXPECT_LT(Sources().front()->volume, 1);
  EXPECT_EQ(Sources().back()->volume, 1);
  Wait(0.3);
  piano.PlaySound(71, 0.5f, 1, voice, 0);
  EXPECT_EQ(Sources().size(), 2);
  EXPECT_EQ(Sources().front()->volume, 1);
}

}  // namespace
