// Part of every program that is built with sanitizers: what libraries of the system leak is no fault of the game. SDL looks
// for dbus where there is a display; the others are Mesa, which draws. One of its leaks shows on new machines alone, where
// it has no shaders stored yet.

extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus\nleak:libgallium\nleak:libEGL_mesa"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
