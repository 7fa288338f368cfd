# Builds the game as a web page for phones. tools/page sets up the compiler and the libraries.
file(GLOB_RECURSE SOURCES CONFIGURE_DEPENDS source/*.cpp page/*.cpp)
set(REPLACED ${SOURCES})
list(FILTER REPLACED INCLUDE REGEX "/Page[A-Z][A-Za-z]*.cpp")
list(TRANSFORM REPLACED REPLACE "/Page" "/")
list(REMOVE_ITEM SOURCES ${REPLACED})  # PageX.cpp replaces X.cpp
list(FILTER SOURCES EXCLUDE REGEX "/CurlHttp|/devtools/ZarboSprite|/source/players/")
add_executable(zarbo ${SOURCES})
set(LIBRARIES $ENV{LIBRARIES})
set(FLAGS -pthread -fwasm-exceptions -DIS_DEVELOPMENT=0 -DFMT_HEADER_ONLY -DU_STATIC_IMPLEMENTATION)
target_compile_options(zarbo PRIVATE ${FLAGS} -Wno-dollar-in-identifier-extension -Wno-unused-private-field)
target_include_directories(zarbo PRIVATE source)
target_include_directories(zarbo SYSTEM PRIVATE ${LIBRARIES}/include ${LIBRARIES}/include/SDL2
                           ${LIBRARIES}/include/freetype2 ${LIBRARIES}/include/harfbuzz)
precompile_header(zarbo source/engine/Stable.h "${FLAGS};-isystem;${LIBRARIES}/include" source)
target_link_directories(zarbo PRIVATE ${LIBRARIES}/lib)
target_link_libraries(zarbo PRIVATE SDL2_image SDL2 harfbuzz freetype vorbisfile ogg mpg123 alsoft icuuc)
# PTHREAD_POOL_SIZE is the number of threads for the game's background work (engine/base/Background.cpp) plus two for other
# tasks, such as analysing a song of the player's own. All threads are started in advance, because a new one can't start
# while the main thread waits for it.
# The memory can't grow, because an iPhone refuses to reserve as much as that would need. The game takes some 70 MB.
# ABORTING_MALLOC=0: running out of memory is an ordinary error and doesn't end the page.
target_link_options(zarbo PRIVATE -pthread -fwasm-exceptions -sINITIAL_MEMORY=256MB -sABORTING_MALLOC=0
                    -sSTACK_SIZE=1MB "-sPTHREAD_POOL_SIZE=Math.max(2,Math.min(navigator.hardwareConcurrency,6))+2"
                    -sAUDIO_WORKLET=1 -sWASM_WORKERS=1 -sFORCE_FILESYSTEM=1 -lidbfs.js
                    -sMIN_WEBGL_VERSION=2 -sMAX_WEBGL_VERSION=2
                    -sEXPORTED_RUNTIME_METHODS=FS,IDBFS,addRunDependency,removeRunDependency,ccall
                    --js-library ${CMAKE_SOURCE_DIR}/page/browser.js)
set_target_properties(zarbo PROPERTIES LINK_DEPENDS ${CMAKE_SOURCE_DIR}/page/browser.js)
