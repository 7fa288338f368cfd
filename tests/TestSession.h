#pragma once

#include "TestGame.h"
#include "core/StringUtils.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"

// A game with a session (LevelController) and a small catalogue of songs. "a0 b0 c1" means: songs a and b in week 0, song c
// in week 1.
class SessionTest : public TestGame {
 protected:
  explicit SessionTest(const std::string& songs = "a0 b0 c1 d1 e2") {
    WriteCatalogue("SongData", songs);
    Build(R"({"name": "Session", "LevelController": {"songData": "SongData"}})");
  }

  void WriteCatalogue(const std::string& name, const std::string& songs, const std::string& more = "") {
    std::string list;
    for (const std::string& song : StringUtils::Split(songs, ' '))
      list += (list.empty() ? "" : ",") + fmt::format(R"({{"id": "{0}", "singer": "S{1}", "week": {1}, "weekId": "w{1}"}})",
                                                      song.front(), song.substr(1));
    WriteContent("resources/" + name + ".asset.json", R"({"SongData": {"listSong": [)" + list + "]" + more + "}}");
  }

  static LevelController& Session() { return *LevelController::ins; }

  // Returns the songs of a list with their weeks, like "a0 c1".
  static std::string Names(const Songs& songs) {
    std::vector<std::string> names;
    for (const SongPtr& song : songs) names.push_back(song->id + std::to_string(song->week));
    return StringUtils::Join(names, " ");
  }
  static std::string Name(const SongPtr& song) { return song ? song->id : "none"; }
};
