# The game as a page for phones. tools/page sets up the compiler and the libraries.
file(GLOB_RECURSE SOURCES CONFIGURE_DEPENDS source/*.cpp page/*.cpp)
set(OTHERS ${SOURCES})
list(FILTER OTHERS INCLUDE REGEX "/Page[A-Z][A-Za-z]*.cpp")
list(TRANSFORM OTHERS REPLACE "/Page" "/")
list(REMOVE_ITEM SOURCES ${OTHERS})  # PageX.cpp stands in for X.cpp
list(FILTER SOURCES EXCLUDE REGEX "/CurlHttp|/devtools/ZarboSprite|/source/players/")
add_executable(zarbo ${SOURCES})
set(LIBRARIES $ENV{LIBRARIES})
set(FLAGS -pthread -fwasm-exceptions -DIS_DEVELOPMENT=0 -DFMT_HEADER_ONLY -DU_STATIC_IMPLEMENTATION)
target_compile_options(zarbo PRIVATE ${FLAGS} -Wno-dollar-in-identifier-extension -Wno-unused-private-field)
target_include_directories(zarbo PRIVATE source)
target_include_directories(zarbo SYSTEM PRIVATE ${LIBRARIES}/include ${LIBRARIES}/include/SDL2 ${LIBRARIES}/include/freetype2
                           ${LIBRARIES}/include/harfbuzz)
read_once(zarbo source/engine/Stable.h "${FLAGS};-isystem;${LIBRARIES}/include" source)
target_link_directories(zarbo PRIVATE ${LIBRARIES}/lib)
target_link_libraries(zarbo PRIVATE SDL2_image SDL2 harfbuzz freetype vorbisfile ogg mpg123 alsoft icuuc)
# As many threads as the game has for its background work, and two more: one that has yet to be made while the first one waits
# for it never comes.
# The memory is fixed: an iPhone refuses to reserve much more, so that it could grow. The game takes some 70 MB.
# What doesn't fit is an error like any other, and not the end of the page (ABORTING_MALLOC).
target_link_options(zarbo PRIVATE -pthread -fwasm-exceptions -sINITIAL_MEMORY=256MB -sABORTING_MALLOC=0
                    -sSTACK_SIZE=1MB "-sPTHREAD_POOL_SIZE=Math.max(2,Math.min(navigator.hardwareConcurrency,6))+2"
                    -sAUDIO_WORKLET=1 -sWASM_WORKERS=1 -sFORCE_FILESYSTEM=1 -lidbfs.js -sMIN_WEBGL_VERSION=2 -sMAX_WEBGL_VERSION=2
                    -sEXPORTED_RUNTIME_METHODS=FS,IDBFS,addRunDependency,removeRunDependency,ccall
                    --js-library ${CMAKE_SOURCE_DIR}/page/browser.js)
set_target_properties(zarbo PROPERTIES LINK_DEPENDS ${CMAKE_SOURCE_DIR}/page/browser.js)
