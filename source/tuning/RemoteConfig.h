#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

// Tuning from afar. The values of the last run are in force from the start; those of this run replace them in the frame in
// which they arrive. Whoever wants to hear of that subscribes to onRemoteConfigLoad, so this has to wake before them.
class RemoteConfig : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  static inline Ref<RemoteConfig> ins;

  bool isLoad = false;  // the values of this run are in force
  Event<> onRemoteConfigLoad;

  // What the key holds, else the given value. Each remembers the latest answer for the next run.
  static std::string GetRemoteString(const std::string& key, const std::string& otherwise = {});
  static int GetRemoteInt(const std::string& key, int otherwise);
  static float GetRemoteFloat(const std::string& key, float otherwise);
  static Color GetRemoteColor(const std::string& key, Color otherwise);

  static void LoadNewConfig();  // all that GameConstants lets be tuned

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<RemoteConfig>&) {}

 private:
  bool isReady = false;
};
