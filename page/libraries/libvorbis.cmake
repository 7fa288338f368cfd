# Only what reads.
cmake_minimum_required(VERSION 3.25)
project(vorbis C)
file(GLOB SOURCES lib/*.c)
list(FILTER SOURCES EXCLUDE REGEX "/(psytune|tone|barkmel|vorbisenc).c")
add_library(vorbisfile STATIC ${SOURCES})
target_include_directories(vorbisfile PRIVATE include lib ${CMAKE_INSTALL_PREFIX}/include)
install(TARGETS vorbisfile)
install(DIRECTORY include/vorbis DESTINATION include)
