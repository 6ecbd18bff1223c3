#include "server/requests/Families.h"

#include <unordered_map>

namespace {

const std::vector<Family>& families() {
    static const std::vector<Family> all{
        logIn(),     profile(), mail(),    heroes(), items(),    enchanting(), campaign(), tavern(),
        merchants(), shops(),   bundles(), orders(), missions(), sharing(),    town(),
    };
    return all;
}

}  // namespace

const RequestHandler* findHandler(std::string_view wireName) {
    static const auto handlers = [] {
        std::unordered_map<std::string_view, const RequestHandler*> found;
        for (const Family& family : families()) {
            for (const RequestHandler& handler : family.requests) found.emplace(handler.action.wireName, &handler);
        }
        return found;
    }();
    const auto found = handlers.find(wireName);
    return found == handlers.end() ? nullptr : found->second;
}

void tellState(Call& call) {
    for (const Family& family : families()) {
        if (family.tellState) family.tellState(call);
    }
}

void followUp(Call& call) {
    for (const Family& family : families()) {
        if (family.follow) family.follow(call);
    }
}
