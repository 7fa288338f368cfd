#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

// The type that such a function of one type says it was made for.
std::string_view NameWithin(std::string_view function);

// The name of a class as a person writes it: "HealthBar". Scene files, object names and log lines use it.
template <class T>
std::string_view TypeName() {
  return NameWithin(__PRETTY_FUNCTION__);
}

// The same for the class that an object really has.
std::string ClassName(const std::type_info& type);
template <class T>
std::string ClassName(const T& object) {
  return ClassName(typeid(object));
}
