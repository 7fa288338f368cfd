#include "engine/files/Preferences.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace {

constexpr const char* FILE_NAME = "preferences.json";

// The name of a free place beside the damaged file: nothing is ever overwritten.
std::string NameForDamaged(const Files& files) {
  int number = 1;
  while (files.Exists("preferences.damaged-" + std::to_string(number) + ".json")) ++number;
  return "preferences.damaged-" + std::to_string(number) + ".json";
}

}  // namespace

// {"key": 3} is a whole number, {"key": [0.5]} a decimal one, {"key": "text"} a text.
Preferences::Preferences(Files& files) : files(files) {
  const auto text = files.Read(FILE_NAME);
  if (!text) return;
  try {
    const Json saved = Json::Parse(*text);
    if (!saved.IsObject()) throw JsonError("expected an object");
    for (const auto& [key, value] : saved.All()) {
      if (value.IsText())
        entries[key] = value.AsText();
      else if (value.IsList())
        entries[key] = value[size_t{0}].AsFloat();
      else
        entries[key] = value.AsInt();
    }
  } catch (const JsonError& error) {
    const std::string aside = NameForDamaged(files);
    Log::Error("{} is damaged ({}); it is kept as {}, and the game starts with defaults", FILE_NAME, error.what(), aside);
    files.Write(aside, *text);
  }
}

Preferences::~Preferences() { Save(); }

int Preferences::GetInt(std::string_view key, int otherwise) const {
  const auto found = entries.find(key);
  const int* value = found == entries.end() ? nullptr : std::get_if<int>(&found->second);
  return value ? *value : otherwise;
}

float Preferences::GetFloat(std::string_view key, float otherwise) const {
  const auto found = entries.find(key);
  const float* value = found == entries.end() ? nullptr : std::get_if<float>(&found->second);
  return value ? *value : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) const {
  const auto found = entries.find(key);
  const std::string* value = found == entries.end() ? nullptr : std::get_if<std::string>(&found->second);
  return value ? *value : std::string(otherwise);
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::Set(std::string_view key, Entry entry) {
  const auto [place, isNew] = entries.try_emplace(std::string(key), entry);
  if (!isNew && place->second == entry) return;
  place->second = std::move(entry);
  isChanged = true;
}

bool Preferences::Has(std::string_view key) const { return entries.contains(key); }

void Preferences::Delete(std::string_view key) {
  const auto found = entries.find(key);
  if (found == entries.end()) return;
  entries.erase(found);
  isChanged = true;
}

void Preferences::DeleteAll() {
  isChanged = isChanged || !entries.empty();
  entries.clear();
}

void Preferences::Save() {
  if (!isChanged) return;
  Json::Members members;
  for (const auto& [key, entry] : entries) {
    if (const int* whole = std::get_if<int>(&entry)) members.emplace_back(key, *whole);
    if (const float* decimal = std::get_if<float>(&entry)) members.emplace_back(key, Json::List{*decimal});
    if (const std::string* text = std::get_if<std::string>(&entry)) members.emplace_back(key, *text);
  }
  if (files.Write(FILE_NAME, Json(std::move(members)).WritePretty())) isChanged = false;
}
