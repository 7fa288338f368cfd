# The part of ICU that the page uses: texts and letters. The browser formats numbers, so that ICU needs no data files.
# UCONFIG_NO_LEGACY_CONVERSION leaves out the converters that would need some.
file(GLOB SOURCES source/common/*.cpp)
add_library(icuuc STATIC ${SOURCES} source/stubdata/stubdata.cpp)
target_compile_definitions(icuuc PRIVATE U_COMMON_IMPLEMENTATION U_STATIC_IMPLEMENTATION UCONFIG_NO_LEGACY_CONVERSION=1)
target_include_directories(icuuc PRIVATE source/common)
install(TARGETS icuuc ARCHIVE DESTINATION lib)
install(DIRECTORY source/common/unicode DESTINATION include)
