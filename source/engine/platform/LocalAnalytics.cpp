#include "engine/platform/LocalAnalytics.h"

#include <filesystem>
#include <fstream>

#include "engine/Engine.h"
#include "engine/base/Json.h"
#include "engine/files/Files.h"

void LocalAnalytics::Send(const std::string& event, const std::map<std::string, std::string>& values) {
  Json line;
  line.Set("time", engine->clock.unix);
  line.Set("event", event);
  for (const auto& [name, value] : values) line.Set(name, value);

  const auto path = engine->files.PathOf(NAME).value(), older = engine->files.PathOf(OLDER_NAME).value();
  std::error_code none;  // ignored: a full disk must not stop the game
  if (std::filesystem::exists(path, none) && std::filesystem::file_size(path, none) > MOST_BYTES)
    std::filesystem::rename(path, older, none);
  std::ofstream(path, std::ios::app) << line.Write() << '\n';
}
