# harfbuzz.cc includes the whole library.
add_library(harfbuzz STATIC src/harfbuzz.cc)
target_compile_definitions(harfbuzz PRIVATE HAVE_FREETYPE HAVE_FT_GET_VAR_BLEND_COORDINATES HAVE_FT_SET_VAR_BLEND_COORDINATES
                           HAVE_FT_DONE_MM_VAR HAVE_FT_GET_TRANSFORM)
target_link_libraries(harfbuzz PRIVATE freetype)
install(TARGETS harfbuzz)
file(GLOB HEADERS src/hb*.h)
install(FILES ${HEADERS} DESTINATION include/harfbuzz)
