#include "engine/base/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

// `function` has the form "... TypeName() [T = HealthBar]".
std::string_view ExtractTypeName(std::string_view function) {
  const size_t start = function.find("T = ") + 4;
  const std::string_view name = function.substr(start, function.size() - start - 1);
  const size_t scope = name.find('<') == name.npos ? name.rfind("::") : name.npos;
  return scope == name.npos ? name : name.substr(scope + 2);
}

std::string ClassName(const std::type_info& type) {
  const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                         &std::free);
  const std::string full = name.get();
  return full.substr(full.rfind(':') + 1);
}
