# rillex_area(<folder> [USES <area>...] [LIBRARIES <library>...])
#
# Makes a library of all sources below src/<folder>. An area sees the headers of every area, but links only those it
# names: tests/includes checks that it includes no others.
function(rillex_area folder)
    cmake_parse_arguments(AREA "" "" "USES;LIBRARIES" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.h)
    add_library(${folder} STATIC ${sources})
    target_include_directories(${folder} PUBLIC ${PROJECT_SOURCE_DIR}/src)
    target_link_libraries(${folder} PUBLIC ${AREA_USES} ${AREA_LIBRARIES})
    rillex_precompile(${folder})
endfunction()

# rillex_embed(<area> <folder>) makes the files of resources/<folder> a part of the program, as ":/<folder>/<file>".
function(rillex_embed area folder)
    file(GLOB files CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/resources/${folder}/*)
    qt_add_resources(${area} ${folder} PREFIX /${folder} BASE ${PROJECT_SOURCE_DIR}/resources/${folder} FILES ${files})
endfunction()

# Everybody shares the vocabulary of src/prelude.h. The compiled form differs from folder to folder; its sum tells ccache
# that it is the same, so that several checkouts share their objects.
function(rillex_precompile target)
    target_precompile_headers(${target} PRIVATE ${PROJECT_SOURCE_DIR}/src/prelude.h)
    file(SHA1 ${PROJECT_SOURCE_DIR}/src/prelude.h prelude)
    set(sum "${prelude} ${CMAKE_CXX_COMPILER_ID} ${CMAKE_CXX_COMPILER_VERSION} ${Qt6_VERSION} ${CMAKE_BUILD_TYPE} ${RILLEX_SANITIZE}")
    file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum CONTENT "${sum}")
endfunction()
