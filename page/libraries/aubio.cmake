# Listens to songs. It reads no files here.
file(GLOB_RECURSE SOURCES src/*.c)
list(FILTER SOURCES EXCLUDE REGEX "/io/")
file(WRITE ${CMAKE_CURRENT_BINARY_DIR}/config.h "\
#define HAVE_STDLIB_H 1\n#define HAVE_STDIO_H 1\n#define HAVE_MATH_H 1\n#define HAVE_STRING_H 1\n#define HAVE_ERRNO_H 1\n\
#define HAVE_LIMITS_H 1\n#define HAVE_STDARG_H 1\n#define HAVE_C99_VARARGS_MACROS 1\n")
add_library(aubio STATIC ${SOURCES})
target_compile_definitions(aubio PRIVATE HAVE_CONFIG_H)
target_include_directories(aubio PRIVATE ${CMAKE_CURRENT_BINARY_DIR} src)
install(TARGETS aubio)
install(DIRECTORY src/ DESTINATION include/aubio FILES_MATCHING PATTERN "*.h")
