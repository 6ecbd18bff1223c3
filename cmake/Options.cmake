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

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
endif()

find_program(LLD ld.lld)
if(LLD)
    add_link_options(-fuse-ld=lld)
endif()
