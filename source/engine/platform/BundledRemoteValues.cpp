#include "engine/platform/BundledRemoteValues.h"

#include "engine/Engine.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

BundledRemoteValues::BundledRemoteValues(const std::filesystem::path& file) {
  const auto text = ReadFile(file);
  canArrive = text.has_value();
  if (!canArrive) return;
  try {
    const Json json = Json::Parse(*text);
    if (!json.IsObject()) throw JsonError("expected an object with a value for each key");
    for (const auto& [key, value] : json.All()) values[key] = value.AsText();
  } catch (const JsonError& error) {
    Log::Error("{}: {}", file.filename().string(), error.what());
    canArrive = false;
  }
}

void BundledRemoteValues::Fetch(Callback<bool> arrived) {
  engine->platform.CallLater([arrived, works = canArrive] { arrived(works); });
}
