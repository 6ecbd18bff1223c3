/*
 * Holds the server list, the servers with a role and the selected server. Each new list rebuilds
 * the first and selects its top entry, so a choice through updateSelectedServer has to come
 * afterwards.
 */
#include "app/data/LoginData.h"

#include <algorithm>

Module<LoginData> loginData{"app/data/LoginData"};

void LoginData::updateServerList(const Value& info) {
    const Value records = info["serverList"];
    servers_.clear();
    records.eachEntry([&](std::string_view code, const Value& record) {
        if (record.isTable()) servers_.push_back({std::string(code), record});
    });
    std::sort(servers_.begin(), servers_.end(), [](const Server& a, const Server& b) {
        const double sortA = a.record["sort"].number(), sortB = b.record["sort"].number();
        // Equal `sort` values fall back to the code, because std::sort keeps no order among
        // equals.
        return sortA != sortB ? sortA > sortB : a.code < b.code;
    });

    if (const Value codes = info["serverCode"]) {
        knowsRoles_ = true;
        serversWithRole_.clear();
        for (const Value& code : codes.rows())
            if (const Value record = records[code.text()]) serversWithRole_.push_back({code.text(), record});
    }
    selected_ = servers_.empty() ? Value() : servers_.front().record;
}

void LoginData::updateSelectedServer(const Value& server) {
    if (server) selected_ = server;
}

bool LoginData::selServerIsAudit() const { return selected_["type"].number() == 3; }
