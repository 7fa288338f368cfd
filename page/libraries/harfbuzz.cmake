# harfbuzz.cc includes the whole library. HB_LEAN and HB_NO_AAT leave out what the game's font doesn't need.
file(WRITE ${CMAKE_CURRENT_BINARY_DIR}/override.h "#undef HB_NO_OPEN\n")  # the game opens its font by name
add_library(harfbuzz STATIC src/harfbuzz.cc)
target_compile_definitions(harfbuzz PRIVATE HB_LEAN HB_NO_AAT HB_CONFIG_OVERRIDE_H="override.h")
target_include_directories(harfbuzz PRIVATE ${CMAKE_CURRENT_BINARY_DIR})
install(TARGETS harfbuzz)
file(GLOB HEADERS src/hb*.h)
install(FILES ${HEADERS} DESTINATION include/harfbuzz)
