// Players read one word for one thing: content/texts/words.md names it, and what it is not called.

#include <gtest/gtest.h>

#include <locale>

#include "content/common/Columns.h"
#include "core/Json.h"

namespace {

// Turns UTF-8 into one wide character per code point and then into small letters, so that
// positions count characters and not bytes. The locale C.UTF-8 must exist on the machine.
std::wstring lowered(const std::string& text) {
    static const std::locale locale("C.UTF-8");
    // There are never more characters than bytes, so this is long enough; "Ải" has 4 bytes and
    // shrinks to 2 characters below.
    std::wstring wide(text.size(), L'\0');
    std::mbstate_t state{};
    const char* read = nullptr;
    wchar_t* end = nullptr;
    const auto& codes = std::use_facet<std::codecvt<wchar_t, char, std::mbstate_t>>(locale);
    codes.in(state, text.data(), text.data() + text.size(), read, wide.data(), wide.data() + wide.size(), end);
    wide.resize(static_cast<std::size_t>(end - wide.data()));
    std::use_facet<std::ctype<wchar_t>>(locale).tolower(wide.data(), wide.data() + wide.size());
    return wide;
}

// Characters from 0x2e80 on, such as Chinese ones, do not count as letters: they are written
// without spaces, so a word may begin or end between any two of them.
bool isLetter(wchar_t character) { return character < 0x2e80 && std::isalpha(character, std::locale("C.UTF-8")); }

struct Word {
    std::string right, wrong;

    // "魂石" is right inside of "灵魂石", and "ải" inside of "phải".
    bool isWrongIn(const std::string& text) const {
        std::wstring rest = lowered(text);
        const std::wstring good = lowered(right), bad = lowered(wrong);
        // The right words are taken out first, so that a wrong one inside them is not found. The
        // line break left in their place is no letter and keeps the neighbours from forming a new
        // word. The right word must not be empty, or this would not end.
        for (std::size_t at; (at = rest.find(good)) != rest.npos;) rest.replace(at, good.size(), L"\n");
        for (std::size_t at = 0; (at = rest.find(bad, at)) != rest.npos; ++at) {
            // A wrong word made of letters counts only where no other letter touches it: in "phải"
            // an h stands before "ải". For Chinese words the test of the word's own first or last
            // character lets the match through.
            const bool begins = at == 0 || !isLetter(rest[at - 1]) || !isLetter(bad.front());
            const std::size_t end = at + bad.size();
            if (begins && (end == rest.size() || !isLetter(rest[end]) || !isLetter(bad.back()))) return true;
        }
        return false;
    }
};

// Gives at least one piece, empty for an empty text, so the first piece can be taken without
// asking. The separator must not be empty.
std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}

std::vector<Word> wordsOf(std::size_t column) {
    std::vector<Word> words;
    for (const std::string& line : split(readText("content/texts/words.md"), "\n")) {
        // Rows of the table begin this way; other lines are passed over.
        if (!line.starts_with("| ")) continue;
        // A row starts with a bar, so piece 0 is empty and column 0 is piece 1. A cell " coin, not
        // money, cash " gives "coin" as right, and "money" and "cash" as wrong.
        const std::vector<std::string> rightAndWrong = split(split(line, "|").at(column + 1), ", not ");
        // Headings and cells that forbid nothing have no ", not " and are left out.
        if (rightAndWrong.size() < 2) continue;
        // The first piece keeps the space after the bar, which substr(1) removes; the last wrong
        // word keeps the one before the next bar, which is trimmed here.
        for (const std::string& wrong : split(rightAndWrong[1], ", "))
            words.push_back({rightAndWrong[0].substr(1), wrong.substr(0, wrong.find_last_not_of(' ') + 1)});
    }
    return words;
}

// Walks through the whole tree and builds up the path of keys for the message. Items of a list
// share the path of their list. Returning on an error key also skips what lies below it.
void expectRightWords(const Value& value, const std::string& where, const std::vector<Word>& words) {
    // Errors keep the words of the servers in the field.
    if (where.find("/ERR_") != where.npos) return;
    value.eachEntry([&](std::string_view key, const Value& entry) {
        expectRightWords(entry, where + "/" + std::string(key), words);
    });
    value.eachItem([&](const Value& item) { expectRightWords(item, where, words); });
    for (const Word& word : words)
        EXPECT_FALSE(value.isText() && word.isWrongIn(value.text()))
            << where << ": " << value.text() << "\nsay \"" << word.right << "\", not \"" << word.wrong << '"';
}

}  // namespace

TEST(Words, OneForOneThing) {
    // The order must be that of the columns in words.md, because the position chooses the column.
    const std::vector<std::string> languages{"en", "sc", "tc", "vn"};
    for (std::size_t column = 0; column < languages.size(); ++column) {
        const std::vector<Word> words = wordsOf(column);
        // Guards against a table that is no longer understood, with which no text could fail.
        EXPECT_GE(words.size(), 5u);
        for (const std::string folder : {"/texts/", "/server/settings."}) {
            // Gives names such as /texts/en.json and /server/settings.en.json below RESOURCES.
            const std::string path = RESOURCES + folder + languages[column] + ".json";
            expectRightWords(parseJson(readText(path)), path, words);
        }
    }
}

TEST(Words, AreFoundWhereverTheyStand) {
    const Word soul{"灵魂石", "魂石"}, stage{"màn", "ải"}, hero{"anh hùng", "tướng"};
    // The first three characters are the right word and are taken out; the one at the end remains
    // and is found.
    EXPECT_TRUE(soul.isWrongIn("灵魂石与魂石"));
    EXPECT_FALSE(soul.isWrongIn("灵魂石"));
    EXPECT_TRUE(stage.isWrongIn("Ải tinh anh"));
    EXPECT_FALSE(stage.isWrongIn("Phải thắng"));
    EXPECT_TRUE(hero.isWrongIn("Chọn TƯỚNG."));
}
