#pragma once
// Sources with many optional fields:
//
//     info: free text up to the end of the line
//     like=Coco
//
//     [ult] Beacon Surge
//     desp: Swings the lamp once around.
//     strike light toss power=0.6 maxRange=0
//
// What stands before the first "[name]" is a section without a name. Words without "=" are kept in
// their order; numbers stay texts, since only the reader knows which of them grow ("150+45").

#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

struct Section {
    std::string name, title;
    std::vector<std::string> words;
    Value fields = Value::table();
};

struct Sections : std::vector<Section> {
    const Section* find(std::string_view name) const;
};

Sections parseSections(std::string_view text, std::string_view source);
Sections readSections(const std::string& path);
