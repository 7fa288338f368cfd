#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

// Finds the type in the __PRETTY_FUNCTION__ of a function template with one type parameter, T.
std::string_view ExtractTypeName(std::string_view function);

// The plain name of a class, such as "HealthBar", for scene files, object names and log lines.
template <class T>
std::string_view TypeName() {
  return ExtractTypeName(__PRETTY_FUNCTION__);
}

// The plain name of the class that an object has at run time.
std::string ClassName(const std::type_info& type);
template <class T>
std::string ClassName(const T& object) {
  return ClassName(typeid(object));
}
