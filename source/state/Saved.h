#pragma once

#include <string>
#include <string_view>

// Shortcuts for reading and writing the player's saved values in engine->preferences.
namespace Saved {

int Int(std::string_view key, int otherwise = 0);
std::string Text(std::string_view key, std::string_view otherwise = {});
void Write(std::string_view key, int value);
void Write(std::string_view key, std::string_view value);

}  // namespace Saved
