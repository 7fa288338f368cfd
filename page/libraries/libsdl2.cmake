# SDL for browsers. Its own CMakeLists.txt asks the compiler hundreds of questions that SDL_config_emscripten.h has answered.
cmake_minimum_required(VERSION 3.25)
project(SDL2 C)
set(PARTS . atomic audio audio/disk audio/dummy audio/emscripten cpuinfo dynapi events file filesystem/emscripten haptic
    haptic/dummy joystick joystick/emscripten libm loadso/dlopen locale locale/emscripten main/dummy misc misc/emscripten power
    power/emscripten render render/opengles2 render/software sensor sensor/dummy stdlib thread thread/pthread timer timer/unix
    video video/dummy video/emscripten video/yuv2rgb)
list(TRANSFORM PARTS REPLACE "(.+)" "src/\\1/*.c")
file(GLOB SOURCES ${PARTS})
add_library(SDL2 STATIC ${SOURCES})
target_include_directories(SDL2 PRIVATE include src/video/khronos INTERFACE $<INSTALL_INTERFACE:include/SDL2>)
install(TARGETS SDL2)
install(DIRECTORY include/ DESTINATION include/SDL2)
