#include "state/Saved.h"

#include "engine/Engine.h"
#include "engine/files/Preferences.h"

namespace Saved {

int Int(std::string_view key, int otherwise) { return engine->preferences.GetInt(key, otherwise); }

std::string Text(std::string_view key, std::string_view otherwise) { return engine->preferences.GetText(key, otherwise); }

void Write(std::string_view key, int value) { engine->preferences.SetInt(key, value); }
void Write(std::string_view key, std::string_view value) { engine->preferences.SetText(key, value); }

}  // namespace Saved
