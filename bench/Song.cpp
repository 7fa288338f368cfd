#include <benchmark/benchmark.h>

#include <filesystem>

#include "../tests/SoundFiles.h"
#include "BenchGame.h"
#include "audio/MusicPlayer.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"

namespace {

constexpr double FRAME = 1.0 / 60;

// Plays a test sound from which the current playback position can be read.
struct SongBench : BenchGame {
  SongBench() {
    const auto file = std::filesystem::temp_directory_path() / "zarbo-bench/song.wav";
    WriteTimeSignal(file, 150);
    clip = AudioClip::ReadInBackground(file, "song");
    player->LoadSongAudio(std::make_shared<Song>(), Ref<AudioClip>(clip.get()));
    game.sound.Record(true);
  }

  // Runs one frame, then compares the song's clock with the position that is heard.
  void Frame(double seconds) {
    game.RunFrame(seconds);
    if (player->audioSource->IsPlaying())
      farthest = std::max(farthest, DifferenceFromSignal(game.sound.Recorded(), player->GetTime()) * 1000);
  }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) Frame(FRAME);
  }

  Ref<MusicPlayer> player = Build(R"({"MusicPlayer": {}})").Get<MusicPlayer>();
  std::unique_ptr<AudioClip> clip;
  double farthest = 0;  // milliseconds; the largest difference so far between the song's clock and what is heard
};

void Nothing(SongBench&) {}
void Pause(SongBench& song) {
  song.player->Pause();
  song.Frames(40);
  song.player->Play();
}
void Move(SongBench& song) { song.player->ChangeTime(song.player->GetTime() + 3.3f); }
void Revive(SongBench& song) {
  song.player->Pause();
  song.Frames(40);
  song.player->ChangeTime(song.player->GetTime() - 2);
  song.player->RewindSilently(1.28f);
  song.player->Play();
}
void SlowFrame(SongBench& song) { song.Frame(0.2); }
void ChangeSpeed(SongBench& song) { song.player->ChangePlaybackSpeed(song.player->audioSource->pitch == 1 ? 2 : 1); }

}  // namespace

// Plays for a minute and calls `happens` every four seconds, for example to pause the song. The song's clock should always
// be within 3 ms of what is heard.
static void SongClock(benchmark::State& state, void (*happens)(SongBench&)) {
  SongBench song;
  for (auto _ : state) {
    song.player->RewindSilently(1.28f);
    song.player->Play();
    for (int i = 0; i < 15; ++i) {
      song.Frames(240);
      happens(song);
    }
  }
  state.counters["ms_apart"] = song.farthest;
}
BENCHMARK_CAPTURE(SongClock, Steady, Nothing)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SongClock, Paused, Pause)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SongClock, Moved, Move)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SongClock, Revived, Revive)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SongClock, FrameOf200ms, SlowFrame)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SongClock, SpeedChanged, ChangeSpeed)->Iterations(1)->Unit(benchmark::kMillisecond);
