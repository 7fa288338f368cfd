# SDL_image with its own code for PNG and JPEG, so that it needs no other libraries.
file(GLOB SOURCES src/*.c)
add_library(SDL2_image STATIC ${SOURCES})
target_compile_definitions(SDL2_image PRIVATE USE_STBIMAGE LOAD_PNG LOAD_JPG LOAD_QOI SDL_IMAGE_SAVE_PNG=1 SDL_IMAGE_SAVE_JPG=0)
target_include_directories(SDL2_image PRIVATE include)
target_link_libraries(SDL2_image PRIVATE SDL2)
install(TARGETS SDL2_image)
install(FILES include/SDL_image.h DESTINATION include/SDL2)
