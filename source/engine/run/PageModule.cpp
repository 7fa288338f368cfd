#include "engine/base/Log.h"
#include "engine/run/Module.h"

extern "C" void AnalyseSong(void* work);

// A page has no libraries to open: its modules are part of it.
void* Module::FindAddress(const std::string& module, const std::string& function) {
  if (function == "AnalyseSong") return reinterpret_cast<void*>(AnalyseSong);
  Log::Error("\"{}\" of the module \"{}\" is not part of the page", function, module);
  return nullptr;
}
