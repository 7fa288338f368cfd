#pragma once

#include <optional>
#include <string_view>

// The names of an enumeration's values in data and in saved files, next to the enumeration itself:
//
//   enum class Difficulty { EASY, NORMAL, HARD };
//   template <>
//   inline constexpr EnumName<Difficulty> ENUM_NAMES<Difficulty>[] = {
//       {Difficulty::EASY, "easy"}, {Difficulty::NORMAL, "normal"}, {Difficulty::HARD, "hard"}};
template <class Enum>
struct EnumName {
  Enum value;
  std::string_view name;
  std::string_view description = {};  // what a player reads, or another system's name for it
};

template <class Enum>
inline constexpr auto ENUM_NAMES = nullptr;

template <class Enum>
constexpr std::string_view NameOf(Enum value) {
  for (const auto& entry : ENUM_NAMES<Enum>)
    if (entry.value == value) return entry.name;
  return {};
}

template <class Enum>
constexpr std::string_view DescriptionOf(Enum value) {
  for (const auto& entry : ENUM_NAMES<Enum>)
    if (entry.value == value) return entry.description;
  return {};
}

template <class Enum>
constexpr std::optional<Enum> FromName(std::string_view name) {
  for (const auto& entry : ENUM_NAMES<Enum>)
    if (entry.name == name) return entry.value;
  return std::nullopt;
}
