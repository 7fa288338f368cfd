// Part of every program that is built with sanitizers: what libraries of the system leak is no fault of the game.

extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus"; }  // SDL looks for it where there is a display
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
