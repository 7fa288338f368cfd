#pragma once

#include <future>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Event.h"

class BackgroundWork;
class Files;

// The player's saved values, each under a text key. Reading one that is absent, or of another kind, gives the default and
// stores nothing.
//
// There is one way to save: set the value. It counts at once, and a moment later it is on the disk, written by another
// thread; when the game is left, the engine waits for that. Everything is written twice: a damaged file is set aside under
// another name, and its copy is read.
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

  Event<> onSaveFailed;  // the first time; it is tried again until it works

  void Save();                // waits until everything is on the disk; when the game is left, by the engine
  void Step(double seconds);  // once a frame, by the engine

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
  std::shared_ptr<BackgroundWork> writing;
  std::future<void> written;
  bool isChanged = false;
  bool isFailing = false;
  double unsavedFor = 0;  // seconds
};
