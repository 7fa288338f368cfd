# Only the decoder.
file(GLOB SOURCES lib/*.c)
list(FILTER SOURCES EXCLUDE REGEX "/(psytune|tone|barkmel|vorbisenc).c")
add_library(vorbisfile STATIC ${SOURCES})
target_include_directories(vorbisfile PRIVATE include lib)
target_link_libraries(vorbisfile PRIVATE ogg)
install(TARGETS vorbisfile)
install(DIRECTORY include/vorbis DESTINATION include)
