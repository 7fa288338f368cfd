#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

// Tunes the game with values from a server. Until they arrive, the values of the last run are used. This component wakes
// early, so that other components can subscribe to onRemoteConfigLoad when they wake.
class RemoteConfig : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  static inline Ref<RemoteConfig> ins;

  bool isLoad = false;  // true once the server's values have arrived and are used
  Event<> onRemoteConfigLoad;

  // Returns the remote value for a key, or `otherwise` if there is none. The value is saved for the next run.
  static std::string GetRemoteString(const std::string& key, const std::string& otherwise = {});
  static int GetRemoteInt(const std::string& key, int otherwise);
  static float GetRemoteFloat(const std::string& key, float otherwise);
  static Color GetRemoteColor(const std::string& key, Color otherwise);

  static void LoadNewConfig();  // updates all constants of Tuned.inc

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<RemoteConfig>&) {}

 private:
  bool isReady = false;
};
