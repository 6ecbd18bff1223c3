/*
 * Reads files of texts line by line into entries_ and gathers faults in problems_ instead of
 * stopping at the first. read() gives lines that begin with a blank to addTranslation() and other
 * lines that are not empty to addKey(), which points current_ at the entry that the next
 * translations fill. problems() adds what a comparison of the languages shows, so it tells the
 * whole only after the last file. in() picks out one language.
 */
#include "content/texts/Texts.h"

#include <algorithm>
#include <cstring>

namespace {

std::string withLineBreaks(std::string_view text) {
    std::string made;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool lineBreak = text.substr(i, 2) == "\\n";
        made += lineBreak ? '\n' : text[i];
        // Counts as 1 for a line break, which skips the "n" as well.
        i += lineBreak;
    }
    return made;
}

// "%s took %.1f%%" has "sf%".
std::string placeholders(std::string_view text) {
    std::string kinds;
    for (std::size_t i = text.find('%'); i < text.size(); i = text.find('%', i + 1)) {
        // Passes over flags, width and precision, so "%.1f" gives "f". "%%" gives "%", and thus
        // has to appear in every language too.
        i = text.find_first_not_of("0123456789.-+#", i + 1);
        // Nothing follows that could be a kind, as in "by 50%".
        if (i == std::string_view::npos) return kinds + '?';
        kinds += std::strchr("sdiucxXfge%", text[i]) ? text[i] : '?';
    }
    return kinds;
}

}  // namespace

void Texts::read(std::string_view content, const std::string& file) {
    // Otherwise a translation at the top of this file would go to the last key of the file before.
    current_ = nullptr;
    for (int number = 1; !content.empty(); ++number) {
        const std::string_view line = content.substr(0, content.find('\n'));
        // The last line may lack its line break, and then there is one character less to remove.
        content.remove_prefix(std::min(line.size() + 1, content.size()));
        const std::string place = file + ":" + std::to_string(number);
        if (line.starts_with(' '))
            addTranslation(line, place);
        else if (!line.empty())
            addKey(line, place);
    }
}

void Texts::addKey(std::string_view line, const std::string& place) {
    // Takes the translations of a line that counts for nothing.
    current_ = &(ignored_ = {});
    const std::size_t sign = line.find(" = ");
    // The first " = " ends the key, so the text may hold more of them. At 0 there would be no key.
    if (sign == 0 || sign == std::string_view::npos) {
        problems_.push_back(place + ": neither \"key = text\" nor \"  language text\"");
        return;
    }
    const std::string key(line.substr(0, sign));
    // Leaves an entry that exists as it is. current_ may point into the map, as later insertions
    // do not move its entries.
    const auto [known, isNew] = entries_.try_emplace(key, Entry{place});
    if (!isNew) {
        problems_.push_back(place + ": " + key + " stands already at " + known->second.place);
        return;
    }
    current_ = &known->second;
    current_->texts["en"] = withLineBreaks(line.substr(sign + 3));
}

void Texts::addTranslation(std::string_view line, const std::string& place) {
    // substr() throws when it starts behind the end, hence the minimum for a line of a single
    // blank.
    const std::string_view language = line.substr(std::min<std::size_t>(2, line.size()), 2);
    const bool isKnown = std::ranges::find(languages, language) != languages.end() && language != "en";
    // A known language means at least four characters, so asking for the fifth cannot throw, nor
    // can taking the text behind it.
    if (!isKnown || !line.starts_with("  ") || line.substr(4, 1) != " ")
        problems_.push_back(place + ": no language, which two blanks and sc, tc or vn begin");
    else if (!current_)
        problems_.push_back(place + ": a translation of nothing");
    else if (!current_->texts.emplace(language, withLineBreaks(line.substr(5))).second)
        problems_.push_back(place + ": " + std::string(language) + " comes twice");
}

std::vector<std::string> Texts::problems() const {
    std::vector<std::string> all = problems_;
    for (const auto& [key, entry] : entries_) {
        // English is there for each entry, since addKey() sets it along with the key.
        const std::string begin = entry.place + ": " + key, wanted = placeholders(entry.texts.at("en"));
        if (wanted.find('?') != std::string::npos)
            all.push_back(begin + " has an unknown placeholder; a percent sign is \"%%\"");
        for (const std::string_view language : languages) {
            const auto found = entry.texts.find(language);
            if (found == entry.texts.end())
                all.push_back(begin + " has no " + std::string(language));
            else if (placeholders(found->second) != wanted)
                all.push_back(begin + " has other placeholders in " + std::string(language));
        }
    }
    return all;
}

std::map<std::string, std::string> Texts::in(std::string_view language) const {
    std::map<std::string, std::string> table;
    for (const auto& [key, entry] : entries_)
        if (const auto found = entry.texts.find(language); found != entry.texts.end()) table[key] = found->second;
    return table;
}
