#include <emscripten/threading.h>

#include <cstdlib>

#include "engine/base/Background.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

extern "C" {
char* PageAddressOf(const char* file);                  // null: it is here
char* PageDownload(const char* address, size_t* size);  // null: it can't be had now
void PagePut(const char* file, const char* content, size_t size);
}

using Given = std::unique_ptr<char, void (*)(void*)>;

void Fetch(const std::filesystem::path& path) {
  const Given address(PageAddressOf(path.c_str()), std::free);
  if (!address) return;
  if (emscripten_is_main_browser_thread()) {  // which a browser lets wait for threads, but for no server
    const auto fetching = DoInBackground([path] { Fetch(path); });
    while (!fetching->IsDone()) emscripten_thread_sleep(1);
    return;
  }
  size_t size = 0;
  const Given content(PageDownload(address.get(), &size), std::free);
  if (!content) return Log::Warning("{} can't be fetched", path.string());
  PagePut(path.c_str(), content.get(), size);
}
