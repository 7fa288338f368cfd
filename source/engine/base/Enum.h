#pragma once

#include <optional>
#include <string_view>

// The names that JSON files use for an enum's values. They are listed next to the enum:
//
//   enum class Difficulty { EASY, NORMAL, HARD };
//   template <>
//   inline constexpr EnumName<Difficulty> ENUM_NAMES<Difficulty>[] = {
//       {Difficulty::EASY, "easy"}, {Difficulty::NORMAL, "normal"}, {Difficulty::HARD, "hard"}};
template <class Enum>
struct EnumName {
  Enum value;
  std::string_view name;
  std::string_view description = {};  // optional text besides the name, such as a label for players or a remote value's key
};

template <class Enum>
inline constexpr auto ENUM_NAMES = nullptr;

template <class Enum>
constexpr std::string_view EnumToName(Enum value) {
  for (const auto& entry : ENUM_NAMES<Enum>)
    if (entry.value == value) return entry.name;
  return {};
}

template <class Enum>
constexpr std::string_view EnumDescription(Enum value) {
  for (const auto& entry : ENUM_NAMES<Enum>)
    if (entry.value == value) return entry.description;
  return {};
}

template <class Enum>
constexpr std::optional<Enum> EnumFromName(std::string_view name) {
  for (const auto& entry : ENUM_NAMES<Enum>)
    if (entry.name == name) return entry.value;
  return std::nullopt;
}
