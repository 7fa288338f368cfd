#include "engine/files/Preferences.h"

#include <fmt/format.h>

#include <utility>

#include "engine/base/Background.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace {

constexpr const char *FILE_NAME = "preferences.json", *COPY_NAME = "preferences.copy.json";
constexpr double LONGEST_UNSAVED = 0.5;  // seconds
constexpr std::string_view SUM_MARK = "\n// sum ";

// Returns an unused name for a damaged file, so that no other damaged file is overwritten.
std::string NameForDamaged(const Files& files) {
  int number = 1;
  while (files.Exists("preferences.damaged-" + std::to_string(number) + ".json")) ++number;
  return "preferences.damaged-" + std::to_string(number) + ".json";
}

// Returns the checksum that is saved below the values. Without it a changed digit would go unnoticed.
std::string Checksum(std::string_view text) {
  uint32_t sum = 2166136261;
  for (const char letter : text) sum = (sum ^ static_cast<unsigned char>(letter)) * 16777619;
  return fmt::format("{:08x}", sum);
}

}  // namespace

Preferences::Preferences(Files& files) : files(files) {
  if (Load(FILE_NAME)) return;
  isChanged = Load(COPY_NAME);
  if (isChanged) Log::Warning("the player's saved values were restored from {}", COPY_NAME);
}

bool Preferences::Load(const char* fileName) {
  if (!files.Exists(fileName)) return false;
  try {
    entries = Read(files.Read(fileName).value_or(""));
    return true;
  } catch (const JsonError& error) {
    const std::string newName = NameForDamaged(files);
    Log::Error("{} is damaged ({}); it was renamed to {}", fileName, error.what(), newName);
    std::error_code ignored;
    std::filesystem::rename(files.Folder() / fileName, files.Folder() / newName, ignored);
    return false;
  }
}

// {"key": 3} is an int, {"key": [0.5]} a float, {"key": "text"} a text. To edit the file by hand, delete its last line,
// which is the checksum.
Preferences::Entries Preferences::Read(std::string_view text) {
  const size_t end = text.rfind(SUM_MARK);
  if (end != text.npos && text.substr(end + SUM_MARK.size()) != Checksum(text.substr(0, end)))
    throw JsonError("wrong checksum");
  const Json saved = Json::Parse(text);
  if (!saved.IsObject()) throw JsonError("expected an object");
  Entries entries;
  for (const auto& [key, value] : saved.All()) {
    if (value.IsText())
      entries[key] = value.AsText();
    else if (value.IsList())
      entries[key] = value[size_t{0}].AsFloat();
    else
      entries[key] = value.AsInt();
  }
  return entries;
}

std::string Preferences::Write(const Entries& entries) {
  Json::Members members;
  for (const auto& [key, entry] : entries) {
    if (const int* whole = std::get_if<int>(&entry)) members.emplace_back(key, *whole);
    if (const float* decimal = std::get_if<float>(&entry)) members.emplace_back(key, Json::List{*decimal});
    if (const std::string* text = std::get_if<std::string>(&entry)) members.emplace_back(key, *text);
  }
  const std::string text = Json(std::move(members)).WritePretty();
  return text + std::string(SUM_MARK) + Checksum(text);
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
  if (writing && writing->IsDone()) EndWriting();
  if (isChanged && !writing && (unsavedFor += seconds) > LONGEST_UNSAVED) BeginWriting();
}

void Preferences::Save() {
  EndWriting();
  if (isChanged) BeginWriting();
  EndWriting();
}

void Preferences::BeginWriting() {
  isChanged = false;
  unsavedFor = 0;
  const auto write = std::make_shared<std::packaged_task<void()>>([folder = files.Folder(), entries = entries] {
    const std::string text = Write(entries);
    ReplaceFile(folder / FILE_NAME, text);
    ReplaceFile(folder / COPY_NAME, text);
  });
  written = write->get_future();
  writing = RunInBackground([write] { (*write)(); });
}

void Preferences::EndWriting() {
  if (!writing) return;
  std::exchange(writing, nullptr)->Finish();
  try {
    written.get();
    isFailing = false;
  } catch (const std::exception& error) {
    isChanged = true;
    if (std::exchange(isFailing, true)) return;
    Log::Error("the player's progress can't be saved: {}", error.what());
    onSaveFailed.Raise();
  }
}
