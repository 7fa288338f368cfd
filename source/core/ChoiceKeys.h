#pragma once

#include <string>

// The keys under which the player's choices are saved: which item is in use, and which ones are unlocked. `kind` is a
// prefix: OP- for opponents, GF- for girlfriends, MAP- for stages, NOTE- for notes, and empty for the player's own singers.
namespace ChoiceKeys {

inline std::string InUse(const std::string& kind) { return kind + "InUseCharacter"; }
inline std::string Unlocked(const std::string& kind, const std::string& id = "") { return kind + "UnlockCharacter" + id; }

}  // namespace ChoiceKeys
