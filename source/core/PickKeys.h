#pragma once

#include <string>

// Under which keys is saved what the player has picked to play with, and what is open to be picked. `kind` says of what:
// nothing for the player's own singers, and else OP-, GF-, MAP- or NOTE-.
namespace PickKeys {

inline std::string InUse(const std::string& kind) { return kind + "InUseCharacter"; }
inline std::string Unlocked(const std::string& kind, const std::string& id = "") { return kind + "UnlockCharacter" + id; }

}  // namespace PickKeys
