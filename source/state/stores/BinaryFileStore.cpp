#include "state/stores/BinaryFileStore.h"

#include "engine/base/Log.h"

Json BinaryFileStore::Read(const std::string& file) {
  try {
    return Json::Parse(engine->files.Read(file).value_or("null"));
  } catch (const JsonError& error) {
    Log::Warning("{} can't be read: {}", file, error.what());
    return {};
  }
}
