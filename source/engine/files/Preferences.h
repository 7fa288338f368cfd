#pragma once

#include <future>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Event.h"

class BackgroundTask;
class Files;

// The player's saved values, each with a text as its key. Reading a value that is missing, or of another type, returns the
// default and stores nothing.
//
// To save a value, just set it. Half a second later a background thread writes it to the disk, and the game doesn't end
// before that is done. Everything is written to two files: if the first is damaged, it is renamed and the second is read.
class Preferences {
 public:
  explicit Preferences(Files& files);
  ~Preferences();

  int GetInt(std::string_view key, int otherwise = 0) const;
  float GetFloat(std::string_view key, float otherwise = 0) const;
  std::string GetText(std::string_view key, std::string_view otherwise = {}) const;
  void SetInt(std::string_view key, int value);
  void SetFloat(std::string_view key, float value);
  void SetText(std::string_view key, std::string_view value);
  bool Has(std::string_view key) const;
  void Delete(std::string_view key);
  void DeleteAll();

  Event<> onSaveFailed;  // raised once when saving begins to fail; saving is retried until it works

  void Save();                // waits until everything is on the disk; called by the engine when the game pauses or ends
  void Step(double seconds);  // called once a frame by the engine

 private:
  using Entry = std::variant<int, float, std::string>;
  using Entries = std::map<std::string, Entry, std::less<>>;

  bool Load(const char* fileName);
  void Set(std::string_view key, Entry entry);
  void BeginWriting();
  void EndWriting();
  static Entries Read(std::string_view text);
  static std::string Write(const Entries& entries);

  Files& files;
  Entries entries;
  std::shared_ptr<BackgroundTask> writing;
  std::future<void> written;
  bool isChanged = false;
  bool isFailing = false;
  double unsavedFor = 0;  // seconds
};
