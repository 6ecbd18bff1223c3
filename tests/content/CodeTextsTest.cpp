// Every text that code asks for by name exists.

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "core/Json.h"
#include "platform/Files.h"

TEST(CodeTexts, EveryKeyInTheSourcesHasAText) {
    const Value texts =
        parseJson(files.read(std::filesystem::absolute(RESOURCES "/texts/en.json").string()).value_or(""));
    ASSERT_TRUE(texts.isTable());
    // Takes only a literal that a comma or bracket follows; keys put together from parts are
    // passed over.
    const std::regex lookUp(R"re(LocalizedString\("([^"]+)"[,)])re");
    int keys = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        const std::string path = entry.path();
        if (!path.ends_with(".cpp") && !path.ends_with(".h")) continue;
        const std::string code = files.read(std::filesystem::absolute(entry.path()).string()).value_or("");
        for (std::sregex_iterator found(code.begin(), code.end(), lookUp), end; found != end; ++found, ++keys)
            EXPECT_TRUE(texts.has((*found)[1].str())) << (*found)[1] << " in " << path;
    }
    // A pattern or folder that no longer matches would let the loop pass without a single check,
    // so some keys must have been found.
    EXPECT_GT(keys, 10);
}
