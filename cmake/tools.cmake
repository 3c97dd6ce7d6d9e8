# Faster builds where the machine has the tools, and the sanitizers on request.

option(RILLEX_SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER env
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
        CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

add_compile_options(-Wall -Wextra -Wpedantic -Wnon-virtual-dtor -Woverloaded-virtual -fno-omit-frame-pointer)
add_compile_options(-Wno-deprecated-declarations) # newer libraries deprecate what the older ones still need
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
    add_compile_options(-Wshadow=local -fpch-preprocess)
else()
    add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
    if(RILLEX_SANITIZE)
        add_compile_options(-Wshadow) # where sources are joined, a local name may hide one of the source before
    endif()
endif()

# Line numbers are enough to read a crash, and cost little.
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1 -DNDEBUG")
set(CMAKE_CXX_FLAGS_DEBUG "-g1")

if(RILLEX_SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined)
    add_link_options(-fsanitize=address,undefined)
    add_library(known_leaks OBJECT ${CMAKE_CURRENT_LIST_DIR}/known_leaks.cpp)
    link_libraries(known_leaks)
    if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
        add_compile_options(-Wno-maybe-uninitialized) # it misreads the code that the sanitizers add
    endif()
endif()
