# OpenAL without any sound system: it only mixes into memory, and source/engine/sound/PageSpeakers.cpp plays the result.
# This file replaces OpenAL's own CMakeLists.txt, which looks for the sound systems of all platforms.
set(HAVE_DLFCN_H 1)
set(HAVE_PTHREAD_SETSCHEDPARAM 1)
set(LIB_VERSION 1)
set(LIB_VERSION_NUM 1)
foreach(HEADER config config_backends config_simd version)
  configure_file(${HEADER}.h.in ${HEADER}.h)
endforeach()
file(GLOB SOURCES al/*.cpp al/effects/*.cpp alc/*.cpp alc/effects/*.cpp common/*.cpp core/*.cpp core/filters/*.cpp)
list(FILTER SOURCES EXCLUDE REGEX "/(dbus_wrap|rtkit)")
add_library(openal STATIC ${SOURCES} core/mixer/mixer_c.cpp alc/backends/base.cpp alc/backends/loopback.cpp alc/backends/null.cpp)
target_compile_definitions(openal PRIVATE AL_ALEXT_PROTOTYPES AL_BUILD_LIBRARY AL_LIBTYPE_STATIC AL_API= ALC_API= FMT_HEADER_ONLY)
file(GLOB FMT fmt-*/include)
target_include_directories(openal PRIVATE . include common ${CMAKE_CURRENT_BINARY_DIR} ${FMT})
set_target_properties(openal PROPERTIES OUTPUT_NAME alsoft)  # Emscripten has its own "openal"
install(TARGETS openal)
install(DIRECTORY include/AL DESTINATION include)
