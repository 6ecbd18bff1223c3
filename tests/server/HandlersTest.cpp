// What HttpActions.h says of the requests.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace {

// Goes line by line, so an entry counts only when "{request::", the name and its comma share a
// line: "{request::MAIL_READ," yields MAIL_READ. The paths are relative, so the tests have to run
// in the folder that holds server/requests.
std::set<std::string> answeredRequests() {
    std::set<std::string> names;
    const std::regex handler(R"(\{request::(\w+),)");
    for (const auto& entry : std::filesystem::directory_iterator("server/requests")) {
        std::ifstream file(entry.path());
        for (std::string line; std::getline(file, line);)
            for (std::sregex_iterator found(line.begin(), line.end(), handler), end; found != end; ++found)
                if (!names.insert((*found)[1]).second) ADD_FAILURE() << (*found)[1] << " is answered twice";
    }
    return names;
}

}  // namespace

TEST(Handlers, WhatTheirRequestsCarryStandsAboveTheirNames) {
    std::set<std::string> unexplained = answeredRequests();
    // Were the pattern to match nothing, the set would be empty and the loops below would have
    // nothing to complain of.
    EXPECT_GT(unexplained.size(), 50u);
    std::ifstream file("src/app/network/HttpActions.h");
    std::string former, line;
    // former lags one line behind, so only a comment directly above the declaration counts; a
    // blank line between them leaves the name unexplained.
    for (std::smatch name; std::getline(file, line); former = line)
        if (former.starts_with("// ") && std::regex_search(line, name, std::regex(R"(HttpAction (\w+)\{)")))
            unexplained.erase(name[1]);
    for (const std::string& name : unexplained)
        ADD_FAILURE() << name << ": say above it in HttpActions.h what it carries";
}
