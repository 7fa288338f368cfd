#include "engine/outside/LocalValues.h"

#include <fstream>
#include <iterator>

#include "engine/Engine.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

LocalValues::LocalValues(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  canArrive = stream.good();
  if (!canArrive) return;
  try {
    const Json json = Json::Parse(std::string(std::istreambuf_iterator<char>(stream), {}));
    if (!json.IsObject()) throw JsonError("expected an object with a value for each key");
    for (const auto& [key, value] : json.All()) values[key] = value.AsText();
  } catch (const JsonError& error) {
    Log::Error("{}: {}", file.filename().string(), error.what());
    canArrive = false;
  }
}

void LocalValues::Fetch(Answer<bool> arrived) {
  engine->outside.Later([arrived, works = canArrive] { arrived(works); });
}
