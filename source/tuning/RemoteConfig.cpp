#include "tuning/RemoteConfig.h"

#include <cmath>

#include "core/GameMode.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/files/Preferences.h"
#include "engine/outside/Outside.h"
#include "engine/scene/SceneObject.h"
#include "tuning/GameConstants.h"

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
  engine->outside.remoteValues->Fetch({this, [this](bool arrived) { isReady = arrived; }});
}

void RemoteConfig::OnUpdate() {
  if (isLoad || !isReady) return;
  isLoad = true;
  LoadNewConfig();
  onRemoteConfigLoad.Raise();
}

// Before this run's values have arrived, those of the last one answer.
std::string RemoteConfig::GetRemoteString(const std::string& key, const std::string& otherwise) {
  if (key.size() > LONGEST_KEY) Log::Error("ERROR : KEY IS NOT ALLOW THAN 12");
  if (!ins || !ins->isReady) return engine->preferences.GetText(key, otherwise);
  const std::map<std::string, std::string>& values = engine->outside.remoteValues->Values();
  const auto found = values.find(key);
  const std::string value = found == values.end() ? otherwise : found->second;
  engine->preferences.SetText(key, value);
  return value;
}

int RemoteConfig::GetRemoteInt(const std::string& key, int otherwise) {
  const std::string text = GetRemoteString(key);
  const std::optional<double> number = ReadNumber(text);
  const bool isWhole = number && text.find_first_of(".eE") == text.npos && *number == Json(*number).AsInt();
  return isWhole ? Json(*number).AsInt() : otherwise;
}

float RemoteConfig::GetRemoteFloat(const std::string& key, float otherwise) {
  const auto number = static_cast<float>(ReadNumber(GetRemoteString(key)).value_or(NAN));
  if (!std::isfinite(number)) return otherwise;
  Log::Info("{} = {}", key, WriteNumber(number));
  return number;
}

Color RemoteConfig::GetRemoteColor(const std::string& key, Color otherwise) {
  std::string text = GetRemoteString(key);
  if (!text.starts_with('#')) return otherwise;
  if (text.size() <= 5)  // "#RGB" and "#RGBA": each digit stands for two
    for (size_t i = text.size(); i-- > 1;) text.insert(i, 1, text[i]);
  return Color::FromHex(text).value_or(otherwise);
}

static int Get(const std::string& key, int now) { return RemoteConfig::GetRemoteInt(key, now); }
static float Get(const std::string& key, float now) { return RemoteConfig::GetRemoteFloat(key, now); }
static std::string Get(const std::string& key, const std::string& now) { return RemoteConfig::GetRemoteString(key, now); }
static Color Get(const std::string& key, Color now) { return RemoteConfig::GetRemoteColor(key, now); }

// Some values are divided by, or choose from a list.
static bool IsSound(const void* constant, float value) {
  using C = GameConstants;
  if (constant == &C::BASE_BOX_SPEED || constant == &C::DUEL_BASE_BOX_SPEED || constant == &C::BASE_BOX_SIZE)
    return value > 0;
  return constant != &C::DEFAULT_DIFFICULTY || (value >= 0 && value <= static_cast<float>(Difficulty::hard));
}

void RemoteConfig::LoadNewConfig() {
  for (const GameConstants::Tuned& tuned : GameConstants::AllTuned()) {
    std::visit(
        [&]<class V>(const GameConstants::Place<V>& place) {
          const V value = Get(tuned.remoteKey, *place.value);
          if constexpr (std::is_arithmetic_v<V>)
            if (!IsSound(place.value, static_cast<float>(value))) return;
          *place.value = value;
        },
        tuned.place);
  }
}

REGISTER_TYPE(RemoteConfig);
