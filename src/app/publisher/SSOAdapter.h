#pragma once
// What the game asks of the edition's publisher: to sign the player in, to sell, to share. Answers come later:
// through the functions that are handed over, or as NOTI_LOGIN, NOTI_PAY_SUCCESS and NOTI_PAY_FAILED.
//
// Each publisher's package wants its own calls, so each has an adapter, in the file with its name. An adapter
// overrides what its publisher offers; anything else leaves a line in the log, and what was to be bought was not.

#include <functional>
#include <string>

#include "platform/NativeBridge.h"

struct Purchase {
    std::string productId, productName;
    double realPrice = 0;
    int buyNum = 1;
    // 2 is the monthly card.
    int type = 0;
    // The diamonds that the product brings.
    double baseAmount = 0;
    int roleLevel = 0;
    // Comes back to the game server with the paid order: who gets what.
    std::string extInfo;
    std::string notifyUrl;
    // Only the QZ editions know these.
    std::string cpOrderId, ptype, pmode;
    // Only the Vask editions know these.
    std::string serverId, serverName, roleId, roleName, state;
};

struct SharedPicture {
    std::string space, object, action, title, caption, description, link;
    // The path of a PNG.
    std::string picture;
};

struct Invitation {
    std::string rewards, message, title;
};

// As texts, since that is how publishers take them.
struct TeamLevels {
    std::string level, vipLevel;
};

using Answer = std::function<void()>;

class SSOAdapter {
public:
    virtual ~SSOAdapter() = default;

    virtual void login() { lacks("login"); }
    virtual void pay(const Purchase&, Answer success = {}, Answer failure = {});
    virtual void showUserCenter() { lacks("showUserCenter"); }
    virtual void share(const SharedPicture&, Answer success = {}, Answer failure = {});
    virtual void initInvite(const Invitation&) { lacks("initInvite"); }
    virtual void customService(const TeamLevels&) { lacks("customService"); }
    virtual void openWebview(const TeamLevels&) { lacks("openWebview"); }
    virtual void openPlatform(const TeamLevels&) { lacks("openPlatform"); }
    // Who plays, each time that changes: "createRole", "enterServer", "updateLv". Most publishers hear it
    // through initGameInfo (app/publisher/GameInfo.h) instead.
    virtual void doSendRoleInfo(const char* event) { (void)event; }

protected:
    static void lacks(const char* operation);
    // The account as "id,token".
    static void takeAccount(const Value& account);
    // A function of the game as the host calls it: nothing of what it hands over is needed.
    static HostFunction listener(Answer answer);
    // Calls into the package of the edition.
    static void callHost(std::string_view method, std::vector<HostArgument> arguments = {});
    // The records of iOS packages.
    static std::vector<HostArgument> sharing(const SharedPicture& picture, Answer success, Answer failure);
    static std::vector<HostArgument> invitation(const Invitation& invitation);
};
