#include "tuning/RemoteConfig.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/files/Preferences.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/SceneObject.h"
#include "tuning/GameConstants.h"
#include "tuning/Tuned.h"

static constexpr size_t LONGEST_KEY = 12;

void RemoteConfig::OnWake() {
  if (ins && ins != this) {
    Object().Destroy();
    return;
  }
  ins = this;
  Object().KeepAcrossScenes();
  GameConstants::SetDefaults();
  LoadNewConfig();
  onRemoteConfigLoad.Raise();
  engine->platform.remoteValues->Fetch({this, [this](bool arrived) { isReady = arrived; }});
}

void RemoteConfig::OnUpdate() {
  if (isLoad || !isReady) return;
  isLoad = true;
  LoadNewConfig();
  onRemoteConfigLoad.Raise();
}

// Until the server's values arrive, returns the value that was saved when the game last ran. If the server has no value for
// the key, returns `otherwise` and, if `otherwise` is empty, deletes the saved value.
std::string RemoteConfig::GetRemoteString(const std::string& key, const std::string& otherwise) {
  if (key.size() > LONGEST_KEY) Log::Error("ERROR : KEY IS NOT ALLOW THAN 12");
  if (!ins || !ins->isReady) return engine->preferences.GetText(key, otherwise);
  const std::map<std::string, std::string>& values = engine->platform.remoteValues->Values();
  const auto found = values.find(key);
  if (found == values.end()) {
    if (otherwise.empty()) engine->preferences.Delete(key);
    return otherwise;
  }
  engine->preferences.SetText(key, found->second);
  return found->second;
}

int RemoteConfig::GetRemoteInt(const std::string& key, int otherwise) {
  const std::string text = GetRemoteString(key);
  const std::optional<double> number = ParseNumber(text);
  const bool isWhole = number && text.find_first_of(".eE") == text.npos && *number == ClampToInt(*number);
  return isWhole ? ClampToInt(*number) : otherwise;
}

float RemoteConfig::GetRemoteFloat(const std::string& key, float otherwise) {
  const auto number = static_cast<float>(ParseNumber(GetRemoteString(key)).value_or(NAN));
  if (!std::isfinite(number)) return otherwise;
  Log::Info("{} = {}", key, NumberToText(number));
  return number;
}

Color RemoteConfig::GetRemoteColor(const std::string& key, Color otherwise) {
  std::string text = GetRemoteString(key);
  if (!text.starts_with('#')) return otherwise;
  if (text.size() <= 5)  // "#RGB" and "#RGBA": each digit is doubled
    for (size_t i = text.size(); i-- > 1;) text.insert(i, 1, text[i]);
  return Color::FromHex(text).value_or(otherwise);
}

static int Get(const std::string& key, int now) { return RemoteConfig::GetRemoteInt(key, now); }
static float Get(const std::string& key, float now) { return RemoteConfig::GetRemoteFloat(key, now); }
static std::string Get(const std::string& key, const std::string& now) {
  const std::string text = RemoteConfig::GetRemoteString(key, now);
  return text.empty() ? now : text;
}
static Color Get(const std::string& key, Color now) { return RemoteConfig::GetRemoteColor(key, now); }

template <class V>
static bool IsAllowed(const Tuned::Place<V>& place, const V& value) {
  if constexpr (std::is_arithmetic_v<V>) return value >= place.least && value <= place.most;
  return true;
}

void RemoteConfig::LoadNewConfig() {
  for (const Tuned& tuned : Tuned::All()) {
    std::visit(
        [&]<class V>(const Tuned::Place<V>& place) {
          const V value = Get(tuned.remoteKey, *place.value);
          if (IsAllowed(place, value))
            *place.value = value;
          else
            Log::Warning("the remote value {} can't be {}, so it is ignored", tuned.remoteKey,
                         GetRemoteString(tuned.remoteKey));
        },
        tuned.place);
  }
}

REGISTER_TYPE(RemoteConfig);
