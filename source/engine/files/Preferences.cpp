#include "engine/files/Preferences.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace {

constexpr const char* FILE_NAME = "preferences.json";
constexpr double LONGEST_UNSAVED = 2;  // seconds

// The name of a free place beside the damaged file: nothing is ever overwritten.
std::string NameForDamaged(const Files& files) {
  int number = 1;
  while (files.Exists("preferences.damaged-" + std::to_string(number) + ".json")) ++number;
  return "preferences.damaged-" + std::to_string(number) + ".json";
}

}  // namespace

Preferences::Preferences(Files& files) : files(files) {
  if (!files.Exists(FILE_NAME)) return;
  try {
    Load();
  } catch (const JsonError& error) {
    const std::string aside = NameForDamaged(files);
    Log::Error("{} is damaged ({}); it is kept as {}, and the game starts with defaults", FILE_NAME, error.what(), aside);
    std::error_code ignored;
    std::filesystem::rename(files.Folder() / FILE_NAME, files.Folder() / aside, ignored);
  }
}

// {"key": 3} is a whole number, {"key": [0.5]} a decimal one, {"key": "text"} a text.
void Preferences::Load() {
  const auto text = files.Read(FILE_NAME);
  if (!text) throw JsonError("it can't be read");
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

void Preferences::Step(double seconds) {
  if (isChanged && (unsavedFor += seconds) > LONGEST_UNSAVED) Save();
}

void Preferences::Save() {
  unsavedFor = 0;
  if (!isChanged) return;
  Json::Members members;
  for (const auto& [key, entry] : entries) {
    if (const int* whole = std::get_if<int>(&entry)) members.emplace_back(key, *whole);
    if (const float* decimal = std::get_if<float>(&entry)) members.emplace_back(key, Json::List{*decimal});
    if (const std::string* text = std::get_if<std::string>(&entry)) members.emplace_back(key, *text);
  }
  if (files.Write(FILE_NAME, Json(std::move(members)).WritePretty())) isChanged = false;
}
