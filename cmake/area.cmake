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

# Everybody shares the vocabulary of src/prelude.h.
function(rillex_precompile target)
    target_precompile_headers(${target} PRIVATE ${PROJECT_SOURCE_DIR}/src/prelude.h)
endfunction()
