#pragma once

#include <string>
#include <string_view>

// The player's saved values, in short: all of this is engine->preferences.
namespace Saved {

int Int(std::string_view key, int otherwise = 0);
std::string Text(std::string_view key, std::string_view otherwise = {});
void Write(std::string_view key, int value);
void Write(std::string_view key, std::string_view value);

}  // namespace Saved
