#pragma once
// What ties the client to one game server and one session.

#include <string>
#include <vector>

#include "core/Module.h"
#include "core/Value.h"

class LoginData {
public:
    // The server record is kept as received.
    struct Server {
        std::string code;
        Value record;
    };

    // From the publisher's log-in; empty or absent before it.
    const std::string& getUid() const { return uid_; }
    void setUid(std::string uid) { uid_ = std::move(uid); }
    const std::string& getToken() const { return token_; }
    void setToken(std::string token) { token_ = std::move(token); }
    const Value& getTimeStamp() const { return ts_; }
    void setTimeStamp(Value ts) { ts_ = std::move(ts); }

    // The game server's session; holding one is what counts as logged in.
    const std::string& getSid() const { return sid_; }
    void setSid(std::string sid) { sid_ = std::move(sid); }

    // Takes the `info` of a server list and selects its first server.
    void updateServerList(const Value& info);
    // Highest `sort` first.
    const std::vector<Server>& getServerList() const { return servers_; }
    // Where the account has a role, the one used last first. A list that says nothing of roles leaves it as it was.
    const std::vector<Server>& getHaveRoleServerData() const { return serversWithRole_; }
    // Whether any list has said where the account has roles, be it nowhere.
    bool knowsRoles() const { return knowsRoles_; }

    // An absent record keeps the selection.
    void updateSelectedServer(const Value& server);
    Value getSelectedServer() const { return selected_; }
    // A review server hides some entries and steps.
    bool selServerIsAudit() const;

private:
    std::string uid_, token_, sid_;
    Value ts_;
    std::vector<Server> servers_, serversWithRole_;
    bool knowsRoles_ = false;
    Value selected_;
};

extern Module<LoginData> loginData;
