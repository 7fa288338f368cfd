#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

class Files;

// The player's saved values, each under a text key. Reading one that is absent, or of another kind, gives the default and
// stores nothing. Changes reach the disk at the next Save, which the engine calls at pause, at quit, at scene changes and a
// moment after a change, for a phone may end the game without a word; saving what has not changed costs nothing. A damaged
// file is set aside under another name.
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
  void Save();
  void Step(double seconds);  // once a frame, by the engine

 private:
  using Entry = std::variant<int, float, std::string>;
  void Load();
  void Set(std::string_view key, Entry entry);

  Files& files;
  std::map<std::string, Entry, std::less<>> entries;
  bool isChanged = false;
  double unsavedFor = 0;  // seconds
};
