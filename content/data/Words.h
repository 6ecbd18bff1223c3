#pragma once
// The sources hold their texts in English. translations/*.txt gives each of them in the other languages:
//
//     Beacon Surge
//       sc 灯塔怒潮
//       tc 燈塔怒潮
//       vn Sóng Hải Đăng

#include <initializer_list>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

class Words {
public:
    Words(const std::string& folder, std::string_view language);

    const std::string& language() const { return language_; }
    // The text in this language; the English one when it is missing, which `missing` then names.
    std::string operator()(std::string_view english) const;
    // Fills "{gear}" and the like, whose order differs between languages.
    std::string operator()(std::string_view english,
                           std::initializer_list<std::pair<std::string_view, std::string>> parts) const;
    const std::set<std::string>& missing() const { return missing_; }

private:
    std::string language_;
    std::unordered_map<std::string, std::string> texts_;
    mutable std::set<std::string> missing_;
};
