#pragma once
// Values that a build is delivered with: keys, addresses, channel ids. They come from content/build.json;
// a release replaces that file. Client and local server read the same one.

#include <string>
#include <string_view>

// Empty when the build does not set it. Safe to call from any thread once the search paths stand.
std::string buildSetting(std::string_view name);
