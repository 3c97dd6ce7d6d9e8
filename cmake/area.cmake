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
    # Most of a small source's time goes into reading the headers that its neighbours read too, so a folder is compiled as one.
    # The sanitizer build takes each source alone: there a missing include shows.
    if(NOT RILLEX_SANITIZE)
        set_target_properties(${folder} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
        foreach(source ${sources})
            cmake_path(GET source PARENT_PATH room)
            cmake_path(RELATIVE_PATH room BASE_DIRECTORY ${CMAKE_CURRENT_SOURCE_DIR})
            string(REPLACE "/" "_" room ${room})
            set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${room})
        endforeach()
    endif()
endfunction()

# rillex_embed(<area> <folder>) makes the files of resources/<folder> a part of the program, as ":/<folder>/<file>".
function(rillex_embed area folder)
    file(GLOB files CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/resources/${folder}/*)
    qt_add_resources(${area} ${folder} PREFIX /${folder} BASE ${PROJECT_SOURCE_DIR}/resources/${folder} FILES ${files})
endfunction()

# Everybody shares the vocabulary of src/prelude.h, and one compiled form of it, which "prelude" holds. That form differs
# from checkout to checkout; its sum tells ccache that it is the same, so that they share their objects.
function(rillex_make_prelude target)
    target_precompile_headers(${target} PRIVATE ${PROJECT_SOURCE_DIR}/src/prelude.h)
    file(SHA1 ${PROJECT_SOURCE_DIR}/src/prelude.h prelude)
    set(sum "${prelude} ${CMAKE_CXX_COMPILER_ID} ${CMAKE_CXX_COMPILER_VERSION} ${Qt6_VERSION} ${CMAKE_BUILD_TYPE} ${RILLEX_SANITIZE}")
    file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum CONTENT "${sum}")
endfunction()

function(rillex_precompile target)
    target_precompile_headers(${target} REUSE_FROM prelude)
endfunction()
