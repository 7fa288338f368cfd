#pragma once

#include <string>

// The keys under which the player's choices are saved: the item in use, and the unlocked ones. `kind` is a prefix for the
// kind of item: OP- for opponents, GF- for girlfriends, MAP- for stages, NOTE- for notes, and empty for the player's own
// singers.
namespace ChoiceKeys {

inline std::string InUse(const std::string& kind) { return kind + "InUseCharacter"; }
inline std::string Unlocked(const std::string& kind, const std::string& id = "") { return kind + "UnlockCharacter" + id; }

}  // namespace ChoiceKeys
