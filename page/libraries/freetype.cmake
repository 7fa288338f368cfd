# Only the parts that draw TrueType fonts.
file(WRITE ${CMAKE_CURRENT_BINARY_DIR}/modules.h "\
FT_USE_MODULE(FT_Driver_ClassRec, tt_driver_class)\nFT_USE_MODULE(FT_Module_Class, sfnt_module_class)\n\
FT_USE_MODULE(FT_Renderer_Class, ft_smooth_renderer_class)\n")
set(PARTS base/ftbase base/ftbitmap base/ftdebug base/ftglyph base/ftinit base/ftmm base/ftstroke base/ftsystem gzip/ftgzip
    sfnt/sfnt smooth/smooth truetype/truetype)
list(TRANSFORM PARTS REPLACE "(.+)" "src/\\1.c")
add_library(freetype STATIC ${PARTS})
target_compile_definitions(freetype PRIVATE FT2_BUILD_LIBRARY FT_CONFIG_MODULES_H="modules.h")
target_include_directories(freetype PUBLIC include PRIVATE ${CMAKE_CURRENT_BINARY_DIR})
install(TARGETS freetype)
install(DIRECTORY include/ DESTINATION include/freetype2)
