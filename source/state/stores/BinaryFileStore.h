#pragma once

#include <optional>
#include <stdexcept>
#include <string>

#include "engine/Engine.h"
#include "engine/base/Value.h"
#include "engine/files/Files.h"

// Saves one value per file, such as a list of songs. The file is NAME.dat in the game's folder. If the file is missing or
// damaged, or has a value of another type, Load returns an empty value.
class BinaryFileStore {
 public:
  static BinaryFileStore& Instance() {
    static BinaryFileStore instance;
    return instance;
  }

  // If the file can't be written, throws an error and keeps the old file.
  template <class V>
  void Save(const V& value, const std::optional<std::string>& name = {}) {
    if (!engine->files.Write(FileName(name), Value<V>::Write(value).Write()))
      throw std::runtime_error("\"" + FileName(name) + "\" can't be saved");
  }

  template <class V>
  V Load(const std::optional<std::string>& name = {}) {
    const Json json = Read(FileName(name));
    V value{};
    Reader reader(FileName(name));
    if (Value<V>::Accepts(json)) Value<V>::Read(json, value, reader);
    return value;
  }

 private:
  static std::string FileName(const std::optional<std::string>& name) { return name.value_or("gamedata") + ".dat"; }
  static Json Read(const std::string& file);  // null if the file is missing or damaged
};
