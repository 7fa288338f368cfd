# The part of ICU that the game uses in a page: texts and letters. Numbers are written by the browser, so that no data is needed.
file(GLOB SOURCES source/common/*.cpp)
add_library(icuuc STATIC ${SOURCES} source/stubdata/stubdata.cpp)
target_compile_definitions(icuuc PRIVATE U_COMMON_IMPLEMENTATION U_STATIC_IMPLEMENTATION)
target_include_directories(icuuc PRIVATE source/common)
install(TARGETS icuuc ARCHIVE DESTINATION lib)
install(DIRECTORY source/common/unicode DESTINATION include)
