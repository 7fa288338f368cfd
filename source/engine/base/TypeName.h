#pragma once

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

// The name of a class as a person writes it: "HealthBar". Scene files, object names and log lines use it.
template <class T>
constexpr std::string_view TypeName() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... TypeName() [T = HealthBar]"
  const size_t start = text.find("T = ") + 4;
  text = text.substr(start, text.size() - start - 1);
  const size_t scope = text.find('<') == text.npos ? text.rfind("::") : text.npos;
  return scope == text.npos ? text : text.substr(scope + 2);
}

// The same for the class that an object really has.
template <class T>
std::string ClassName(const T& object) {
  const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(typeid(object).name(), nullptr, nullptr, nullptr),
                                                         &std::free);
  const std::string full = name.get();
  return full.substr(full.rfind(':') + 1);
}
