#pragma once

#include <filesystem>

#include "engine/outside/Outside.h"

// Remote values out of one file of the game's content: { "KEY": value }. Tests and rehearsals change them as they like.
class LocalValues : public RemoteValues {
 public:
  explicit LocalValues(const std::filesystem::path& file);

  std::map<std::string, std::string> values;
  bool canArrive = true;  // false: as without a network

  void Fetch(Answer<bool> arrived) override;
  const std::map<std::string, std::string>& Values() const override { return values; }
};
