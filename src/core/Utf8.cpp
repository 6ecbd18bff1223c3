#include "core/Utf8.h"

namespace {

bool isContinuation(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

int lengthFrom(unsigned char first) {
    if (first < 0x80) return 1;
    if (first >= 0xC2 && first < 0xE0) return 2;
    if (first >= 0xE0 && first < 0xF0) return 3;
    if (first >= 0xF0 && first < 0xF5) return 4;
    return 0;
}

}  // namespace

char32_t nextCharacter(std::string_view text, std::size_t& at) {
    static constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    const auto first = static_cast<unsigned char>(text[at++]);
    const int length = lengthFrom(first);
    if (length == 1) return first;
    if (length == 0 || at + length - 1 > text.size()) return replacementCharacter;
    char32_t character = first & (0x7F >> length);
    for (int i = 0; i < length - 1; ++i) {
        if (!isContinuation(text[at + i])) return replacementCharacter;
        character = character << 6 | (text[at + i] & 0x3F);
    }
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    if (character < smallest[length] || character > 0x10FFFF || surrogate) return replacementCharacter;
    at += length - 1;
    return character;
}

std::size_t countCharacters(std::string_view text) {
    std::size_t count = 0;
    for (std::size_t at = 0; at < text.size(); ++count) nextCharacter(text, at);
    return count;
}

std::size_t lastCharacter(std::string_view text) {
    std::size_t start = 0;
    for (std::size_t at = 0; at < text.size();) {
        start = at;
        nextCharacter(text, at);
    }
    return start;
}

std::string_view cutToBytes(std::string_view text, std::size_t bytes) {
    std::size_t end = 0;
    for (std::size_t at = 0; at < text.size() && at <= bytes; nextCharacter(text, at)) end = at;
    return text.size() <= bytes ? text : text.substr(0, end);
}
