#pragma once
// Walking through texts by character instead of by byte.

#include <cstddef>
#include <string>
#include <string_view>

constexpr char32_t replacementCharacter = 0xFFFD;

// The character that begins at `at`, which then stands behind it. A byte that begins none counts as
// one replacement character, so a walk always ends.
char32_t nextCharacter(std::string_view text, std::size_t& at);
std::size_t countCharacters(std::string_view text);
// Where the last character begins.
std::size_t lastCharacter(std::string_view text);
// The longest beginning that has at most this many bytes and cuts no character in two.
std::string_view cutToBytes(std::string_view text, std::size_t bytes);
// As a reader sees it: without characters that show nothing or turn the direction of writing, with single
// blanks, and none at the ends.
std::string visibleText(std::string_view text);
// The width in Latin letters; a Chinese character takes two.
std::size_t countColumns(std::string_view text);
