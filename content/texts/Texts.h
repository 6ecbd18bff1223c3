#pragma once
// The texts that players read, one file a feature, the languages below each other:
//
//     guild.notice = Notice
//       sc 公告
//       tc 公告
//       vn Thông báo
//
// "\n" is a line break, placeholders are printf's, and empty lines part as they like.

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class Texts {
public:
    static constexpr std::array<std::string_view, 4> languages{"en", "sc", "tc", "vn"};

    void read(std::string_view content, const std::string& file);
    // By key, of one language.
    std::map<std::string, std::string> in(std::string_view language) const;
    // "content/texts/guild.txt:12: ..."
    std::vector<std::string> problems() const;

private:
    struct Entry {
        std::string place;
        std::map<std::string, std::string, std::less<>> texts;
    };

    void addKey(std::string_view line, const std::string& place);
    void addTranslation(std::string_view line, const std::string& place);

    std::map<std::string, Entry> entries_;
    Entry ignored_, *current_ = nullptr;
    std::vector<std::string> problems_;
};
