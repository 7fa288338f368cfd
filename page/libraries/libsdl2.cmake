# SDL for browsers. This file replaces SDL's own CMakeLists.txt, which would run hundreds of compiler checks. Their results
# already are in SDL_config_emscripten.h.
set(PARTS . atomic audio audio/disk audio/dummy audio/emscripten cpuinfo dynapi events file filesystem/emscripten haptic
    haptic/dummy joystick joystick/emscripten libm loadso/dlopen locale locale/emscripten main/dummy misc misc/emscripten power
    power/emscripten render render/opengles2 render/software sensor sensor/dummy stdlib thread thread/pthread timer timer/unix
    video video/dummy video/emscripten video/yuv2rgb)
list(TRANSFORM PARTS REPLACE "(.+)" "src/\\1/*.c")
file(GLOB SOURCES ${PARTS})
add_library(SDL2 STATIC ${SOURCES})
target_include_directories(SDL2 PUBLIC include PRIVATE src/video/khronos)
install(TARGETS SDL2)
install(DIRECTORY include/ DESTINATION include/SDL2)
