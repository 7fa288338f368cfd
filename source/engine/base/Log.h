#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>

// Messages for the people who make the game. Players never see them.
namespace Log {

enum class Level { INFO, WARNING, ERROR };

void Write(Level level, const std::string& text);
[[gnu::cold]] void Write(Level level, fmt::string_view text, fmt::format_args args);

template <class... Args>
void Info(fmt::format_string<Args...> text, Args&&... args) {
  Write(Level::INFO, text, fmt::make_format_args(args...));
}
template <class... Args>
void Warning(fmt::format_string<Args...> text, Args&&... args) {
  Write(Level::WARNING, text, fmt::make_format_args(args...));
}
template <class... Args>
void Error(fmt::format_string<Args...> text, Args&&... args) {
  Write(Level::ERROR, text, fmt::make_format_args(args...));
}

// Sends every line to `sink`, so that tests can read it. If `sink` is null, lines go to the terminal again.
void SetSink(std::function<void(Level, const std::string&)> sink);

}  // namespace Log
