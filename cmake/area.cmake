# rillex_area(<folder> [OPTIMISED] [TARGET <name>] [USES <area>...] [LIBRARIES <library>...])
#
# Makes a library of all sources below src/<folder>. An area sees the headers of every area, but links only those it
# names: tests/includes checks that it includes no others. An optimised one is quick also in a debug build. The library's
# target has the folder's name, or another one where a tool has that.
function(rillex_area folder)
    cmake_parse_arguments(AREA "OPTIMISED" "TARGET" "USES;LIBRARIES" ${ARGN})
    if(NOT AREA_TARGET)
        set(AREA_TARGET ${folder})
    endif()
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.h)
    if(NOT RILLEX_SANITIZE)
        rillex_join_folders(sources)
    endif()
    add_library(${AREA_TARGET} STATIC ${sources})
    target_include_directories(${AREA_TARGET} PUBLIC ${PROJECT_SOURCE_DIR}/src)
    target_link_libraries(${AREA_TARGET} PUBLIC ${AREA_USES} ${AREA_LIBRARIES})
    if(AREA_OPTIMISED AND CMAKE_BUILD_TYPE STREQUAL "Debug")
        target_compile_options(${AREA_TARGET} PRIVATE -O2)
        rillex_make_prelude(${AREA_TARGET}) # clang takes no precompiled header of another optimisation
    else()
        rillex_precompile(${AREA_TARGET})
    endif()
endfunction()

# rillex_join_folders(<list>) adds a source for each folder in the list, which includes the folder's own ones: most of a small
# source's time goes into reading the headers that its neighbours read too. Only the sanitizer build compiles each source alone,
# and so shows a missing include. (CMake's own unity builds name full paths, so that checkouts can't share their objects.)
function(rillex_join_folders list)
    foreach(source ${${list}})
        cmake_path(GET source EXTENSION kind)
        if(kind STREQUAL ".cpp")
            cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_CURRENT_SOURCE_DIR} OUTPUT_VARIABLE path)
            cmake_path(GET path PARENT_PATH folder)
            string(REPLACE "/" "_" folder ${folder})
            string(APPEND includes_${folder} "#include \"${path}\"\n")
            list(APPEND folders ${folder})
            set_source_files_properties(${source} PROPERTIES HEADER_FILE_ONLY ON)
        endif()
    endforeach()
    list(REMOVE_DUPLICATES folders)
    foreach(folder ${folders})
        set(joined ${CMAKE_CURRENT_BINARY_DIR}/joined/${folder}.cpp)
        file(CONFIGURE OUTPUT ${joined} CONTENT "${includes_${folder}}")
        list(APPEND ${list} ${joined})
    endforeach()
    set(${list} ${${list}} PARENT_SCOPE)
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
