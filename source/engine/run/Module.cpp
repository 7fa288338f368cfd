#include "engine/run/Module.h"

#include <SDL.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <map>
#include <memory>
#include <mutex>

#include "engine/base/Log.h"

namespace {

std::string FolderOfProgram() {
  std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), SDL_free);
  return folder ? folder.get() : "";
}

// Modules are never closed: their libraries keep threads and memory, and few of them can be unloaded safely.
void* Open(const std::string& module) {
  static std::mutex mutex;
  static std::map<std::string, void*> modules;
  std::scoped_lock lock(mutex);
  void*& library = modules[module];
  if (!library) library = SDL_LoadObject((FolderOfProgram() + "modules/" + module + ".so").c_str());
  return library;
}

}  // namespace

void* Module::FindAddress(const std::string& module, const std::string& function) {
  void* library = Open(module);
  void* address = library ? SDL_LoadFunction(library, function.c_str()) : nullptr;
  if (!address) Log::Error("\"{}\" of the module \"{}\" can't be used: {}", function, module, SDL_GetError());
  return address;
}

void Module::GiveMemoryBack() {
#ifdef __GLIBC__
  malloc_trim(0);
#endif
}
