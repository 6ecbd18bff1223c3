#pragma once
// The texts that players read, one file a language: "key = text" a line, sorted by key, "\n" for a
// line break, printf-style placeholders.

#include <map>
#include <string>
#include <string_view>
#include <vector>

using Texts = std::map<std::string, std::string, std::less<>>;

// What is wrong is added to `problems`, each with its file.
Texts parseTexts(std::string_view content, const std::string& file, std::vector<std::string>& problems);
// Every language has every key, with the same placeholders in the same order.
void compareTexts(const Texts& model, const Texts& other, const std::string& file, std::vector<std::string>& problems);
