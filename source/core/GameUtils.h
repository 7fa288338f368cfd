#pragma once

#include <string>
#include <vector>

#include "engine/motion/Animator.h"

namespace GameUtils {

std::string FormatNumber(double number);  // as StringUtils::getNumberDot
std::string FormatDuration(int seconds);  // "1h 2m 5sec"; empty hours and minutes are left out
std::string FormatClock(int seconds);     // "25", "03:25", "1:02:05"
bool ContainsIgnoreCase(const std::vector<std::string>& texts, const std::string& text);
inline bool HasAnimatorParameter(const std::string& name, const Ref<Animator>& animator) {
  return animator && animator->Has(name);
}

}  // namespace GameUtils
