#pragma once
// What the benchmark programs share. Each prints its figures one a line: name, value, unit.
//
// Instructions are counted, not timed: the program runs itself once more under callgrind, which gives the
// same number on a busy machine.

#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <functional>
#include <new>
#include <string>

namespace measure {

inline std::size_t allocations = 0;

inline void print(const char* name, double value, const char* unit) { std::printf("%s %.6g %s\n", name, value, unit); }

// Only what runs inside is counted.
extern "C" __attribute__((noinline)) inline void countedPart(const std::function<void()>& work) {
    work();
    asm volatile("");
}

// `work` does its preparations and passes what is to be counted to countedPart. The same call must be
// reached again when the program is started anew, so name each count differently.
inline double instructions(const char* name, const std::function<void()>& work) {
    if (const char* counted = std::getenv("MEASURE_COUNT")) {
        if (std::strcmp(counted, name) != 0) return 0;
        work();
        std::exit(0);
    }
    char program[4096] = {};
    if (readlink("/proc/self/exe", program, sizeof program - 1) < 0) return 0;
    const std::string command =
        std::string("MEASURE_COUNT=") + name +
        " valgrind --tool=callgrind --callgrind-out-file=/dev/null --toggle-collect=countedPart '" + program + "' 2>&1";
    std::FILE* output = popen(command.c_str(), "r");
    if (!output) return 0;
    double count = 0;
    char line[512];
    while (std::fgets(line, sizeof line, output))
        if (const char* found = std::strstr(line, "Collected : ")) count = std::atof(found + 12);
    pclose(output);
    if (count == 0) std::fprintf(stderr, "%s: valgrind counted nothing\n", name);
    return count;
}

}  // namespace measure

// Counts what the program allocates. One file of a program includes this header.
void* operator new(std::size_t bytes) {
    ++measure::allocations;
    if (void* memory = std::malloc(bytes ? bytes : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
