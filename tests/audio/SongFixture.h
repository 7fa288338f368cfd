#pragma once

#include "SoundFiles.h"
#include "TestGame.h"
#include "audio/MusicController.h"
#include "engine/sound/Sound.h"
#include "state/LevelController.h"

// A game scene with one song, "tune". The tests write its charts and music.
class SongFixture : public TestGame {
 protected:
  SongFixture() {
    WriteContent("resources/SongData.asset.json", R"({"SongData": {"listSong": [{"id": "tune", "hasVocal": false}]}})");
    Build(R"({"LevelController": {"songData": "SongData"}})");
    SceneObject& scene = Build(R"({"MusicPlayer": {}, "MusicController": {"musicPlayer": "."}})");
    clock = scene.Get<MusicController>();
    player = scene.Get<MusicPlayer>();
    clock->onSkip.Add(clock.get(), [this](float seconds) {
      const float time = clock->GetCurrentTimePlay() + seconds;
      clock->SetTimePlayMusic(time);
      clock->SkipNoteToTime(time);
      events.push_back(fmt::format("skip {}", seconds));
    });
    clock->onReady.Add(clock.get(), [this](int kind) { events.push_back("start " + std::to_string(kind)); });
    clock->onLoadMusicError.Add(clock.get(), [this] { events.push_back("error"); });
    song = LevelController::ins->GetCurrentSong();
  }

  // Writes a chart whose groups of notes begin at these times. In "1 1|2.5", two groups begin at 1 s, and the next segment
  // has one at 2.5 s.
  void WriteChart(const std::string& name, const std::string& times, int bpm = 120) {
    std::string segments = "[", group;
    for (const char letter : times + "|") {
      if (letter != ' ' && letter != '|') {
        group += letter;
        continue;
      }
      segments +=
          fmt::format(R"([{{"start_time": {0}, "notes": [{{"start_time": {0}}}]}}])", group) + (letter == '|' ? "]" : ",");
      group.clear();
      if (letter == '|') segments += "}, {\"notes\": [";
    }
    segments.resize(segments.rfind("}, {"));
    WriteContent("resources/Level/" + name + ".json",
                 fmt::format(R"({{"bpm": {}, "num_note": 100, "track_1": [{{"notes": {}}}]}})", bpm, segments));
  }

  // Writes a time signal as the music of a song. It is a wav file with the name of an mp3: an mp3 would change the samples,
  // and the game recognizes files by their content.
  void WriteMusic(const std::string& name, double seconds) {
    const auto file = folder / "content/resources/MusicData" / name;
    WriteTimeSignal(file.string() + ".wav", seconds);
    std::filesystem::rename(file.string() + ".wav", file.string() + ".mp3");
  }

  void Load() {
    clock->Init(song, {});
    clock->LoadMusic(song);
    Frames(2);
  }

  Ref<MusicController> clock;
  Ref<MusicPlayer> player;
  std::vector<std::string> events;  // the events that the song clock has raised
  SongPtr song;
};
