# Only the decoder.
file(GLOB SOURCES src/libmpg123/*.c)
list(FILTER SOURCES EXCLUDE REGEX "_i386|_i486|_altivec|getcpuflags|dither|testcpu|calctables")
file(WRITE ${CMAKE_CURRENT_BINARY_DIR}/config.h "\
#define ACCURATE_ROUNDING 1\n#define FRAME_INDEX 1\n#define INDEX_SIZE 1000\n#define GAPLESS 1\n#define IEEE_FLOAT 1\n\
#define NO_ICY 1\n#define SIZEOF_OFF_T 8\n#define USE_NEW_HUFFTABLE 1\n#define HAVE_STRERROR 1\n#define HAVE_SYS_TYPES_H 1\n\
#define HAVE_SYS_STAT_H 1\n#define HAVE_UNISTD_H 1\n#define HAVE_STRINGS_H 1\n#define HAVE_LOCALE_H 1\n#define HAVE_DIRENT_H 1\n")
add_library(mpg123 STATIC ${SOURCES} src/compat/compat.c src/compat/compat_str.c)
target_compile_definitions(mpg123 PRIVATE NOXFERMEM OPT_GENERIC REAL_IS_FLOAT)
target_include_directories(mpg123 PRIVATE ${CMAKE_CURRENT_BINARY_DIR} src src/include src/libmpg123)
install(TARGETS mpg123)
install(FILES src/include/mpg123.h src/include/fmt123.h DESTINATION include)
