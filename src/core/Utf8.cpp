/*
 * Text is decoded one UTF-8 character at a time, and counting, cutting, cleaning and measuring are
 * walks over that one decoder. Each step moves on by at least one byte, so damaged text goes
 * through the same loops as sound text. Positions are byte offsets, and the caller must stop at
 * the end of the text, because the decoder reads its first byte unchecked.
 */
#include "core/Utf8.h"

#include <algorithm>
#include <iterator>

namespace {

struct Range {
    char32_t first, last;
};
// What Unicode lets a reader not see, and its blanks.
constexpr Range invisible[] = {{0x00, 0x08},     {0x0E, 0x1F},     {0x7F, 0x84},       {0x86, 0x9F},
                               {0xAD, 0xAD},     {0x34F, 0x34F},   {0x61C, 0x61C},     {0x115F, 0x1160},
                               {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x200B, 0x200F},   {0x202A, 0x202E},
                               {0x2060, 0x206F}, {0x3164, 0x3164}, {0xFE00, 0xFE0F},   {0xFEFF, 0xFEFF},
                               {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFB}, {0x1D173, 0x1D17A}, {0xE0000, 0xE0FFF}};
constexpr Range blanks[] = {{0x09, 0x0D},     {0x20, 0x20},     {0x85, 0x85},     {0xA0, 0xA0},
                            {0x1680, 0x1680}, {0x2000, 0x200A}, {0x2028, 0x2029}, {0x202F, 0x202F},
                            {0x205F, 0x205F}, {0x2800, 0x2800}, {0x3000, 0x3000}};
constexpr Range wide[] = {{0x1100, 0x115F}, {0x2E80, 0xA4CF}, {0xAC00, 0xD7A3},   {0xF900, 0xFAFF},  {0xFE30, 0xFE6F},
                          {0xFF01, 0xFF60}, {0xFFE0, 0xFFE6}, {0x1F300, 0x1FAFF}, {0x20000, 0x3FFFF}};

template <std::size_t Count>
bool isIn(const Range (&ranges)[Count], char32_t character) {
    return std::any_of(std::begin(ranges), std::end(ranges),
                       [&](const Range& range) { return character >= range.first && character <= range.last; });
}

bool isContinuation(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

// Gives 0 for bytes that cannot begin a character: 80 to BF only continue one, and C0, C1 and F5
// upwards do not occur in valid UTF-8.
int lengthFrom(unsigned char first) {
    if (first < 0x80) return 1;
    if (first >= 0xC2 && first < 0xE0) return 2;
    if (first >= 0xE0 && first < 0xF0) return 3;
    if (first >= 0xF0 && first < 0xF5) return 4;
    return 0;
}

}  // namespace

char32_t nextCharacter(std::string_view text, std::size_t& at) {
    // Indexed by length. A character below its entry was written with more bytes than it needs,
    // such as E0 80 80 for 0, and is refused.
    static constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    const auto first = static_cast<unsigned char>(text[at++]);
    const int length = lengthFrom(first);
    if (length == 1) return first;
    if (length == 0 || at + length - 1 > text.size()) return replacementCharacter;
    // The shift leaves the payload bits of the first byte. E4 B8 AD starts with 4, grows to 0x138
    // and ends as 0x4E2D.
    char32_t character = first & (0x7F >> length);
    for (int i = 0; i < length - 1; ++i) {
        if (!isContinuation(text[at + i])) return replacementCharacter;
        character = character << 6 | (text[at + i] & 0x3F);
    }
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    if (character < smallest[length] || character > 0x10FFFF || surrogate) return replacementCharacter;
    // Moved only after all checks: on failure the position stays just behind the first byte, and
    // the next bytes are tried on their own.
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
    // Remembers the last character start within the limit. With "a" and a character of three
    // bytes, a limit of 3 sees starts 0 and 1, then 4 is too far, so "a" remains.
    for (std::size_t at = 0; at < text.size() && at <= bytes; nextCharacter(text, at)) end = at;
    return text.size() <= bytes ? text : text.substr(0, end);
}

std::string visibleText(std::string_view text) {
    std::string seen;
    bool isApart = false;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        const char32_t character = nextCharacter(text, at);
        if (isIn(invisible, character)) continue;
        if (isIn(blanks, character)) {
            // A blank is only noted here and written when something visible follows, so runs
            // shrink to one and none is left at the end.
            isApart = !seen.empty();
            continue;
        }
        if (isApart) seen += ' ';
        isApart = false;
        // Copies the original bytes, so an invalid byte stays as it was instead of becoming a
        // replacement character.
        seen += text.substr(start, at - start);
    }
    return seen;
}

std::size_t countColumns(std::string_view text) {
    std::size_t columns = 0;
    for (std::size_t at = 0; at < text.size();) columns += isIn(wide, nextCharacter(text, at)) ? 2 : 1;
    return columns;
}
