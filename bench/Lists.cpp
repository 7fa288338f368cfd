#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include <cmath>

#include "BenchGame.h"
#include "engine/touch/Input.h"
#include "engine/ui/RowList.h"
#include "engine/ui/Text.h"
#include "songs/SongData.h"

namespace {

// Fills rows as a list of songs does: three texts, three stars, and a lock.
struct Shelf : Component, RowSource {
  Ref<SceneObject> row;
  int count = 5000, filled = 0;

  int GetNumberOfCells(const RowList&) const override { return count; }
  float GetCellViewSize(const RowList&, int) const override { return 76; }
  void GetCellView(RowList& list, int index) override {
    ++filled;
    const SceneObject& song = list.Take(*row);
    song.Child("Name")->Need<Text>().text = fmt::format("Spring Tide {}", index + 1);
    song.Child("Record")->Need<Text>().text = fmt::format("{}", index * 37 % 12000);
    song.Child("Mode/Label")->Need<Text>().text = index % 3 == 0 ? "EASY" : index % 3 == 1 ? "NORMAL" : "HARD";
    for (int star = 0; star < 3; ++star)
      song.Child("Stars")->Children()[static_cast<size_t>(star)]->SetActive(star < index % 4);
    song.Child("Lock")->SetActive(index % 5 == 0);
  }
  static void Describe(Type<Shelf>& type) { type.Field("row", &Shelf::row); }
};
REGISTER_TYPE(Shelf);

}  // namespace

// Songs gliding by at so many canvas units a frame, nine rows seen: a whole frame under 0.1 ms, however long the list is.
static void GlidingList(benchmark::State& state) {
  BenchGame bench;
  SceneObject& canvas = bench.Build(R"({"name": "Canvas", "Canvas": {}, "Shelf": {"row": "Row"}, "children": [
      {"name": "Row", "active": false, "anchor": "stretch-top", "size": [0, 76], "Image": {}, "Button": {}, "children": [
          {"name": "Disc", "anchor": "left", "Image": {}},
          {"name": "Name", "anchor": "top-left", "size": [240, 40], "Text": {"size": 30, "wraps": false, "align": [0, 0.5]}},
          {"name": "Stars", "anchor": "bottom-left", "children": [{"Image": {}}, {"Image": {}}, {"Image": {}}]},
          {"name": "Record", "anchor": "bottom", "Text": {"size": 23, "wraps": false}},
          {"name": "Mode", "anchor": "right", "Image": {}, "Button": {}, "children": [{"name": "Label", "Text": {"size": 22, "wraps": false}}]},
          {"name": "Heart", "anchor": "right", "Image": {}, "Button": {}},
          {"name": "Lock", "anchor": "right", "Image": {}}]},
      {"name": "List", "size": [520, 750], "RowList": {"content": "Rows", "spacing": 7.5}, "children": [
          {"name": "Rows", "anchor": "stretch-top", "size": [0, 0]}]}]})");
  RowList& list = canvas.Child("List")->Need<RowList>();
  Shelf& songs = canvas.Need<Shelf>();
  songs.count = static_cast<int>(state.range(0));
  list.source = &songs;
  list.Reload();
  const float room = static_cast<float>(songs.count) * 83.5f - 7.5f - 750;
  for (int i = 0; i < 5; ++i) bench.game.Frame(1.0 / 60);
  songs.filled = 0;
  float at = 0;
  int frames = 0;
  for (auto _ : state) {
    at = std::fmod(at + static_cast<float>(state.range(1)), room);
    list.SetPosition({0, 1 - at / room});
    bench.game.Frame(1.0 / 60);
    ++frames;
  }
  state.counters["rows a frame"] = static_cast<double>(songs.filled) / frames;
}
BENCHMARK(GlidingList)->ArgsProduct({{20, 5000}, {0, 40, 80, 300}})->Unit(benchmark::kMicrosecond);

static void ReloadList(benchmark::State& state) {
  BenchGame bench;
  SceneObject& canvas = bench.Build(R"({"name": "Canvas", "Canvas": {}, "Shelf": {"row": "Row"}, "children": [
      {"name": "Row", "active": false},
      {"name": "List", "size": [520, 750], "RowList": {"content": "Rows"}, "children": [{"name": "Rows", "anchor": "stretch-top"}]}]})");
  RowList& list = canvas.Child("List")->Need<RowList>();
  list.source = &canvas.Need<Shelf>();
  for (auto _ : state) list.Reload();
}
BENCHMARK(ReloadList)->Unit(benchmark::kMicrosecond);

static void SearchList(benchmark::State& state) {
  Songs songs;
  for (int i = 0; i < 5000; ++i) {
    songs.push_back(std::make_shared<Song>(fmt::format("song-{}", i), "", fmt::format("Đêm số {}", i), "PIER", false, false,
                                           true, true));
    songs.back()->BuildSearchNames();
  }
  for (auto _ : state) benchmark::DoNotOptimize(SearchSongs(songs, "so 12"));
}
BENCHMARK(SearchList)->Unit(benchmark::kMicrosecond);
