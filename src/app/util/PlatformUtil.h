#pragma once
// Which edition of the game this is: store, publisher and region of the installed package.

#include <string>
#include <string_view>

// As the host reports it; empty when it reports none, and then every test below is false.
extern std::string PLATFORM;

bool isPlatform(std::string_view edition);
// "sc", "tc", "vn" or "en".
bool isLang(std::string_view language);
// "_ORVEL_" or "KESTRY".
bool isChannel(std::string_view channel);
