/*
 * Reads one language's table into a map that LocalizedString searches. The constructor needs
 * PLATFORM set beforehand, since isLang picks the language by it.
 */
#include "app/util/Localizable.h"

#include "app/util/PlatformUtil.h"
#include "platform/Files.h"
#include "scene/Font.h"
#include "scene/Layout.h"

Module<Localizable> localizable{"app/Localizable"};

Localizable::Localizable() {
    // An edition without a language of its own speaks simplified Chinese.
    std::string language = "sc";
    // With no matching edition each test is false, and "sc" stays.
    for (const char* code : {"sc", "tc", "vn", "en"})
        if (isLang(code)) language = code;
    files.readTable("texts/" + language + ".json").eachEntry([&](std::string_view key, const Value& text) {
        texts_.emplace(key, text.text());
    });
    // Goes through LocalizedString, which gives the key back while the module is not loaded.
    setLayoutTranslation([](std::string_view key) { return LocalizedString(key); });
    setTextLanguage(language);
}

const std::string* Localizable::find(std::string_view key) const {
    const auto found = texts_.find(key);
    return found == texts_.end() ? nullptr : &found->second;
}

std::string LocalizedString(std::string_view key) {
    const std::string* text = localizable.isLoaded() ? localizable->find(key) : nullptr;
    return text ? *text : std::string(key);
}
