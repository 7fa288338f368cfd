#pragma once

#include <string>

// Some features need large libraries, and few players use them in one sitting. Such a feature is a module: a library beside
// the program, opened when somebody first wants it and then kept. It shares one header with the game and knows nothing else
// of it.
namespace Module {

// Threads keep memory that they have freed, for later; this hands it back to the system. For whoever has used a module for a
// while, on any thread.
void GiveMemoryBack();

// Nothing, with a line in the log, if the module or its function can't be found.
void* FindAddress(const std::string& module, const std::string& function);

// The module defines `function` as extern "C".
template <class Function>
Function* Find(const std::string& module, const std::string& function) {
  return reinterpret_cast<Function*>(FindAddress(module, function));
}

}  // namespace Module
