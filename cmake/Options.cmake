# Flags that hold for every target.

add_compile_options(-Wall -Wextra -Wno-missing-field-initializers)
set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g")
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")

# A fight must give the same numbers everywhere: no fused multiply-add.
add_compile_options(-ffp-contract=off)

if(SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
    add_library(leak_suppressions OBJECT ${CMAKE_CURRENT_LIST_DIR}/LeakSuppressions.cpp)
    link_libraries(leak_suppressions)
endif()

if(FUZZ)
    add_compile_options(-fsanitize=fuzzer-no-link,address,undefined -fno-sanitize-recover=undefined)
    add_link_options(-fsanitize=address,undefined)
endif()

# The cache serves every clone on this machine: places inside the project count from its root.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_PCH_EXTSUM=1 ${CCACHE})
endif()

# Standard headers that nearly every file needs, compiled once for all: use_standard_headers(target). What some of
# the packages define must then hold for every file.
add_compile_definitions(_DEFAULT_SOURCE _REENTRANT _XOPEN_SOURCE=600)
add_compile_options(-pthread)
add_library(standard_headers OBJECT ${CMAKE_CURRENT_LIST_DIR}/StandardHeaders.cpp)
target_precompile_headers(standard_headers PRIVATE
    <algorithm> <array> <cmath> <cstdint> <functional> <map> <memory> <string> <string_view> <unordered_map> <utility> <vector>)
if(CMAKE_CXX_COMPILER_ID MATCHES Clang)
    add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
endif()
# The compiled headers name the clone that they lie in; for the cache, those of all clones are the same.
foreach(ending gch pch)
    file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/standard_headers.dir/cmake_pch.hxx.${ending}.sum
        "${CMAKE_CXX_COMPILER_ID} ${CMAKE_CXX_COMPILER_VERSION}")
endforeach()
function(use_standard_headers target)
    target_precompile_headers(${target} REUSE_FROM standard_headers)
endfunction()

find_program(LLD ld.lld)
if(LLD)
    add_link_options(-fuse-ld=lld)
endif()
