#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>

// What the game has to say to the people who make it. Players never see it.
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

// Who hears every line in place of the terminal: a rehearsal, a test. Nobody: the terminal again.
void SetListener(std::function<void(Level, const std::string&)> listener);

}  // namespace Log
