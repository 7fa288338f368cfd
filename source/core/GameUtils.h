#pragma once

#include <string>
#include <vector>

#include "engine/motion/Animator.h"

namespace GameUtils {

std::string FormatNumber(double number);  // rounded, with grouped digits: "1,234"
std::string FormatDuration(int seconds);  // "1h 2m 5sec"; hours and minutes are left out if they are 0
std::string FormatClock(int seconds);     // "25", "03:25", "1:02:05"
bool ContainsIgnoreCase(const std::vector<std::string>& texts, const std::string& text);
inline bool HasAnimatorParameter(const std::string& name, const Ref<Animator>& animator) {
  return animator && animator->Has(name);
}

}  // namespace GameUtils
