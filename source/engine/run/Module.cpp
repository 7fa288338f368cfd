#include "engine/run/Module.h"

#include <SDL.h>
#ifdef __linux__
#include <link.h>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#endif

#include <map>
#include <mutex>
#include <span>
#include <string_view>

#include "engine/base/Log.h"

namespace {

std::string FolderOfProgram() {
  std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), SDL_free);
  return folder ? folder.get() : "";
}

// Modules stay open: their libraries keep threads and memory of their own, and few of them survive being closed.
void* Open(const std::string& module) {
  static std::mutex mutex;
  static std::map<std::string, void*> modules;
  std::scoped_lock lock(mutex);
  void*& library = modules[module];
  if (!library) library = SDL_LoadObject((FolderOfProgram() + "modules/" + module + ".so").c_str());
  return library;
}

#if defined(__GLIBC__) && defined(__LP64__)
// Only what nobody can have written to: the system reads it again from the file.
int ForgetCode(dl_phdr_info* library, size_t, void* isOfModule) {
  const std::string_view name = library->dlpi_name;
  bool& isListed = *static_cast<bool*>(isOfModule);
  isListed = isListed || name.find("/modules/") != name.npos;  // its own libraries come after it
  if (!isListed) return 0;
  const auto page = static_cast<size_t>(getpagesize());
  for (const ElfW(Phdr) & part : std::span(library->dlpi_phdr, library->dlpi_phnum)) {
    if (part.p_type != PT_LOAD || (part.p_flags & PF_W)) continue;
    const size_t start = library->dlpi_addr + part.p_vaddr, from = start / page * page;
    madvise(reinterpret_cast<void*>(from), start + part.p_memsz - from, MADV_DONTNEED);
  }
  return 0;
}
#endif

}  // namespace

void* Module::FindAddress(const std::string& module, const std::string& function) {
  void* library = Open(module);
  void* address = library ? SDL_LoadFunction(library, function.c_str()) : nullptr;
  if (!address) Log::Error("\"{}\" of the module \"{}\" can't be used: {}", function, module, SDL_GetError());
  return address;
}

void Module::Rest() {
#if defined(__GLIBC__) && defined(__LP64__)
  malloc_trim(0);
  bool isOfModule = false;
  dl_iterate_phdr(ForgetCode, &isOfModule);
#endif
}
