#pragma once

#include <sstream>

#include "SoundFiles.h"
#include "TestGame.h"
#include "audio/MusicController.h"
#include "engine/files/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/touch/Input.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "hud/HealthBar.h"
#include "players/AutoPlay.h"
#include "scenes/OnLaunch.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "stage/StageShows.h"
#include "state/ActiveBoosts.h"
#include "state/LevelController.h"

// The real game scene and stage, with a silent song. Tests write its notes as "time lane length", with "op" for the
// opponent's:
//
//   Play("1 0, 1.5 3 0.8, 2 1 op");   a tap at 1 s, a long note of 0.8 s at 1.5 s, an opponent's note at 2 s
//   Play("1 0 + 1 1 + 1 3");          a chord
class GameFixture : public TestGame {
 protected:
  explicit GameFixture(double length = 12) : TestGame(true) {
    OnLaunch(*game);
    Frames(2);  // until the remote values have arrived
    auto& stage = game->resources.Load<SceneObject>("maps/" + SONG)->Need<MapData>();
    stage.musicInst = stage.musicVoice = nullptr;  // otherwise the stage's music would be played
    stage.noteMappingData = nullptr;               // otherwise the stage could turn the tests' notes into special ones
    for (const char* track : {"_Inst", "_Voices"})
      WriteSound(settings.data / "MusicData" / (SONG + track + ".mp3"), length, [](double) { return 0; });
  }

  static LevelController& Session() { return *LevelController::ins; }
  StageShows& Shows() { return *game->world.Find<StageShows>(); }
  static bool IsPlaying() { return MusicController::ins && MusicController::ins->isSongRunning; }
  static float SongTime() { return MusicController::ins->GetCurrentTimePlay(); }
  static Song& TestedSong() { return *Session().GetSong(SONG); }

  void Begin(const std::string& notes, GameMode mode = GameMode::FreePlay) {
    WriteChart(notes);
    Session().StartGame(mode, SONG, false);
    game->scenes.Load(LevelController::GetSceneGameName());
    Frames(3);
    Shows().SkipAnimationOld();
  }
  // Starts a song and waits until its notes begin to move.
  void Play(const std::string& notes, GameMode mode = GameMode::FreePlay) {
    Begin(notes, mode);
    for (int i = 0; i < 300 && !IsPlaying(); ++i) Frames(1);
    ASSERT_TRUE(IsPlaying());
  }
  // Runs the game until the song has reached this time.
  void PlayTo(double seconds) {
    for (int i = 0; i < 2000 && SongTime() < seconds - 0.001; ++i) Frames(1);
  }

  // Returns the pixel where a lane crosses the hit line. Press, Lift and Tap use it, with one finger for each lane.
  glm::vec2 OnLane(float lane) {
    return StageCamera::ins->mainCamera->ToScreen({-2.4f + 1.6f * lane, HitLines::ins->tTapArea->WorldPosition().y, 0});
  }
  void Press(int lane) { game->input.Press(lane, OnLane(static_cast<float>(lane))); }
  void Lift(int lane) { game->input.Lift(lane); }
  void Tap(int lane) {
    Press(lane), Frames(2);
    Lift(lane), Frames(1);
  }

  // Returns all notes on the boards, in the order of the chart.
  static std::vector<BoxBase*> Notes() {
    std::vector<BoxBase*> notes = NoteTimeline::ins->ActiveBoxes();
    std::ranges::sort(notes, {}, &BoxBase::boxID);
    return notes;
  }

  static inline const std::string SONG = "low-tide";

  void WriteChart(const std::string& notes) {
    std::string groups, group;
    int count = 0;
    std::istringstream words(notes + " ,");
    std::string word;
    std::vector<std::string> note;
    while (words >> word) {
      const bool endsNote = word == "+" || word == ",";
      if (!endsNote && !word.ends_with(',')) {
        note.push_back(word);
        continue;
      }
      if (!endsNote) note.push_back(word.substr(0, word.size() - 1));
      if (!note.empty()) group += (group.empty() ? "" : ",") + Entry(note, ++count);
      note.clear();
      if (word == "+") continue;
      if (!group.empty()) groups += (groups.empty() ? "[" : ",[") + group + "]";
      group.clear();
    }
    const Difficulty difficulty = Session().gameDifficultMode;
    const std::string suffix = difficulty == Difficulty::normal ? "" : "-" + std::string(EnumToName(difficulty));
    std::ofstream(settings.data / (SONG + suffix + ".json"))
        << fmt::format(R"({{"bpm": 120, "num_note": {}, "min_length": 1, "track_1": [{{"notes": [{}]}}]}})", count, groups);
  }

 private:
  static std::string Entry(const std::vector<std::string>& note, int number) {
    const bool isOpponents = note.back() == "op";
    const std::string length = note.size() > (isOpponents ? 3u : 2u) ? note[2] : "0";
    return fmt::format(R"({{"num": {}, "start_time": {}, "note_id": {}, "length": {}, "mustHitSection": {},
                           "notes": [{{"start_time": {}}}]}})",
                       number, note[0], note[1], length, !isOpponents, note[0]);
  }
};
