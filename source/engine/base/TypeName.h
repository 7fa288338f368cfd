#pragma once

#include <string_view>

// The name of a class as a person writes it: "HealthBar". Scene files, object names and log lines use it.
template <class T>
constexpr std::string_view TypeName() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... TypeName() [T = HealthBar]"
  const size_t start = text.find("T = ") + 4;
  text = text.substr(start, text.size() - start - 1);
  const size_t scope = text.find('<') == text.npos ? text.rfind("::") : text.npos;
  return scope == text.npos ? text : text.substr(scope + 2);
}
