#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <cmath>

#include "BenchGame.h"
#include "engine/scene/Scenes.h"
#include "scenes/OnLaunch.h"
#include "songlist/ListSongController.h"
#include "state/LevelController.h"

namespace {

// The screen on which players choose a song, with `count` songs. A third of them are unlocked.
struct Jukebox : BenchGame {
  explicit Jukebox(int64_t count) {
    OnLaunch(game);
    Frames(2);
    LevelController& session = *LevelController::ins;
    session.songData->ResetSongList();
    for (int i = 0; i < count; ++i) {
      session.songData->AddSong(fmt::format("Đêm số {}", i), "", "PIER", fmt::format("song-{}", i));
      session.songData->listSong.back()->unlock = i % 3 == 0;
    }
    session.PrepareListSong();
    game.scenes.Load("LevelSelect2");
    Frames(120);
    list = game.world.Find<ListSongController>();
  }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) game.RunFrame(1.0 / 60);
  }

  Ref<ListSongController> list;
};

}  // namespace

// Runs one frame while the song list scrolls. Arguments: the number of songs, which must not affect the time, and the speed
// in canvas units per frame.
static void ScrollSongs(benchmark::State& state) {
  Jukebox jukebox(state.range(0));
  RowList& rows = *jukebox.list->scroller;
  const float room = rows.content->Extent().y - rows.Object().Extent().y;
  float at = 0;
  for (auto _ : state) {
    at = std::fmod(at + static_cast<float>(state.range(1)), room);
    rows.SetPosition({0, 1 - at / room});
    jukebox.Frames(1);
  }
}
BENCHMARK(ScrollSongs)->ArgsProduct({{20, 5000}, {0, 40, 300}})->Unit(benchmark::kMicrosecond);

static void OpenAllSongs(benchmark::State& state) {
  Jukebox jukebox(state.range(0));
  for (auto _ : state) jukebox.list->loadListSong(ListSongController::ALL_SONGS, true);
}
BENCHMARK(OpenAllSongs)->Arg(20)->Arg(5000)->Unit(benchmark::kMicrosecond);

static void SearchSong(benchmark::State& state) {
  Jukebox jukebox(state.range(0));
  jukebox.list->searchInputField->text = "so 12";
  for (auto _ : state) jukebox.list->searchSong();
}
BENCHMARK(SearchSong)->Arg(20)->Arg(5000)->Unit(benchmark::kMicrosecond);
