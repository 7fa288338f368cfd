#include <gmock/gmock.h>

#include "SoundFiles.h"
#include "TestGame.h"

using testing::ElementsAre;

namespace {

// Tests the error messages for wrong content. The game's own content is checked by tests/rehearsals/content-check.play.
class CheckersTest : public TestGame {
 protected:
  void Check(const std::string& json) {
    Build(json);
    Frames(1);
  }
};

TEST_F(CheckersTest, LogsSongsWithoutStageOrChart) {
  WriteContent("resources/Songs.asset.json", R"({"SongData": {"listSong": [
      {"id": "whole"}, {"id": "bare"}, {"id": "packed", "fileId": "whole", "isIncludeInBuild": false}]}})");
  WriteContent("resources/maps/whole.json", "{}");
  WriteContent("resources/Level/whole.json", "{}");
  Check(R"({"SongDataUnitTest": {"songData": "Songs"}})");
  EXPECT_THAT(TakeErrors(), ElementsAre("Thieu map trong build bare", "Thieu level trong build bare"));
}

TEST_F(CheckersTest, LogsStagesWithMissingOrWrongMusic) {
  for (const char* name : {"forest_Inst.wav", "desert_Voices.wav"})
    WriteSound(folder / "content/resources" / name, 0.1, [](double) { return 0; });
  WriteContent("resources/maps/Forest2.json", R"({"MapData": {"musicInst": "forest_Inst", "musicVoice": "desert_Voices"}})");
  WriteContent("resources/maps/silent.json", R"({"MapData": {}})");
  Check(R"({"MapDataUnitTest": {"listMap": ["maps/Forest2", "maps/silent"]}})");
  EXPECT_THAT(TakeErrors(),
              ElementsAre("File nhac voice gan vao map bi sai ten Forest2", "Chua gan file nhac cho map silent"));
}

TEST_F(CheckersTest, LogsMissingPartsOfCharacters) {
  WriteContent("resources/chars/nobody.json", "{}");
  WriteContent("resources/chars/half.anim.json", R"({"states": {"Idle": {"length": 1}}})");
  WriteContent("resources/chars/half.json", R"({"Animator": {"controller": "chars/half"},
      "Character": {"idleClip": "Idle", "singLongClip": ["Idle", "Idel"], "animator": "."}})");
  Check(R"({"CharacterDataUnitTest": {"listCharacters": ["chars/nobody", "chars/half"]}})");
  EXPECT_THAT(TakeErrors(), ElementsAre("nobody :: thieu class Character", "half :: Character thieu iconDie",
                                        "half :: Character thieu icon", "half :: chars/half has no state \"Idel\""));
}

}  // namespace
