#pragma once

#include <string>

// Loads modules: shared libraries beside the program, for features that need large libraries but are rarely used. A module
// is loaded when it is first needed, and stays loaded. A module and the game share one header, and know nothing else of each
// other.
namespace Module {

// Returns freed memory to the system, because threads would otherwise keep it for later. May be called on any thread, after
// a module has done its work.
void GiveMemoryBack();

// Returns null and logs an error if the module or its function can't be found.
void* FindAddress(const std::string& module, const std::string& function);

// `function` must be defined as extern "C" in the module.
template <class Function>
Function* Find(const std::string& module, const std::string& function) {
  return reinterpret_cast<Function*>(FindAddress(module, function));
}

}  // namespace Module
