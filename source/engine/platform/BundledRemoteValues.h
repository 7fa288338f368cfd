#pragma once

#include <filesystem>

#include "engine/platform/PlatformServices.h"

// Remote values without a server: they are read from a file of the game, { "KEY": value }. Tests may change them.
class BundledRemoteValues : public RemoteValues {
 public:
  explicit BundledRemoteValues(const std::filesystem::path& file);

  std::map<std::string, std::string> values;
  bool canArrive = true;  // false: Fetch fails, as if there were no network

  void Fetch(Callback<bool> arrived) override;
  const std::map<std::string, std::string>& Values() const override { return values; }
};
