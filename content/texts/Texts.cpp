#include "content/texts/Texts.h"

#include <cstring>

namespace {

std::string withLineBreaks(std::string_view text) {
    std::string made;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool lineBreak = text.substr(i, 2) == "\\n";
        made += lineBreak ? '\n' : text[i];
        i += lineBreak;
    }
    return made;
}

// "%s took %.1f%%" has "sf%".
std::string placeholders(std::string_view text) {
    std::string kinds;
    for (std::size_t i = text.find('%'); i < text.size(); i = text.find('%', i + 1)) {
        i = text.find_first_not_of("0123456789.-+#", i + 1);
        if (i == std::string_view::npos) return kinds + '?';
        kinds += std::strchr("sdiucxXfge%", text[i]) ? text[i] : '?';
    }
    return kinds;
}

}  // namespace

Texts parseTexts(std::string_view content, const std::string& file, std::vector<std::string>& problems) {
    Texts texts;
    std::string former;
    while (!content.empty()) {
        const std::string_view line = content.substr(0, content.find('\n'));
        content.remove_prefix(std::min(line.size() + 1, content.size()));
        if (line.empty()) continue;
        const std::size_t sign = line.find(" = ");
        if (sign == 0 || sign == std::string_view::npos) {
            problems.push_back(file + ": no \"key = text\": " + std::string(line));
            continue;
        }
        const std::string key(line.substr(0, sign));
        if (key == former) problems.push_back(file + ": comes twice: " + key);
        if (key < former) problems.push_back(file + ": not sorted: " + key + " comes before " + former);
        texts[key] = withLineBreaks(line.substr(sign + 3));
        if (placeholders(texts[key]).find('?') != std::string::npos) {
            problems.push_back(file + ": a placeholder that does not exist (a percent sign is \"%%\"): " + key);
        }
        former = key;
    }
    return texts;
}

void compareTexts(const Texts& model, const Texts& other, const std::string& file, std::vector<std::string>& problems) {
    for (const auto& [key, text] : model) {
        const auto found = other.find(key);
        if (found == other.end()) {
            problems.push_back(file + ": missing: " + key);
        } else if (placeholders(found->second) != placeholders(text)) {
            problems.push_back(file + ": other placeholders than in the first language: " + key);
        }
    }
    for (const auto& [key, text] : other) {
        if (!model.contains(key)) problems.push_back(file + ": unknown to the first language: " + key);
    }
}
