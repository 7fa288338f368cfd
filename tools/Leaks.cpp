// Makes the leak checker ignore system libraries, whose leaks the game can't fix. Linked into every program that is built
// with sanitizers. SDL loads dbus if there is a display; the other two libraries belong to Mesa. One of them only leaks on a
// new machine, where no shaders are cached yet.

extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus\nleak:libgallium\nleak:libEGL_mesa"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
