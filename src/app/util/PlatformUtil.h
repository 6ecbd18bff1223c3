#pragma once
// Which edition of the game this is (store, publisher and region of the installed package), and the
// game's side of the application around it: what we ask of it, and what it tells us.

#include <span>
#include <string>
#include <string_view>

#include "core/Module.h"

struct Edition {
    std::string_view id, language;
    // Editions with the same letter share one public server.
    char entryGroup;
};
extern const std::span<const Edition> PLATFORM_TABLE;

// As the host reports it; empty when it reports none, and then every test below is false.
extern std::string PLATFORM;

// The running edition's row, if it has one.
const Edition* runningEdition();
bool isPlatform(std::string_view edition);
// "sc", "tc", "vn" or "en".
bool isLang(std::string_view language);
// "_ORVEL_" or "KESTRY".
bool isChannel(std::string_view channel);

// The device that the edition's package is made for. Without an edition it is neither: the developers'
// desktop build.
bool isIosDevice();
bool isAndroidDevice();

// The host's class that takes our calls.
std::string PACKAGE_NAME();

class PlatformUtil {
public:
    // Hears the host's log-in, payment, sharing and memory callbacks.
    PlatformUtil();

    // The push device token; empty until the host has given it, and on all but iOS devices.
    std::string getDeviceToken();

private:
    std::string deviceToken_;
};

extern Module<PlatformUtil> platformUtil;

void localNotificationPush(double seconds, const std::string& text);
void cancelNotiPush();
void clipBoardCopy(const std::string& text);
// Asks the publisher to sign the account out.
void relogin();
// Starts the client anew, 0.3 s from now.
void logoutGame();

// Animations and pictures that nothing on the stage uses; they are loaded again when needed.
void freeUnusedMemory();
