#pragma once
// One exchange with the game server: an HTTP GET whose query names the action, its parameters as JSON
// and a sign over both; the reply is 32 bytes that nobody reads, then a JSON object, compressed.

#include <functional>
#include <initializer_list>
#include <string>

#include "app/network/HttpActions.h"
#include "core/Value.h"

// The list of a request's parameters, in order: `{heroId, 3}`.
class HttpParameters {
public:
    HttpParameters() = default;
    HttpParameters(std::initializer_list<Value> parameters) : list_(Value::list(parameters)) {}
    // A list, or an object with the keys "0", "1" ...; anything else counts as no parameters.
    HttpParameters(const Value& parameters);

    std::string json() const;

private:
    Value list_ = Value::list();
};

// Whom requests go to, and in which session; empty before the log-in. Who knows the models hands it in.
struct GameServer {
    std::string address, code, sid;
};
extern GameServer (*selectedGameServer)();

std::string nextRequestNumber();

struct NetworkRequest {
    HttpAction action;
    HttpParameters parameters;
    // 0 for the usual time.
    double timeout = 0;
    // Of what may be sent again: the server may have carried it out already, and can tell by it. Empty for the rest.
    std::string number = {};
    // The reply; absent when what came could not be read.
    std::function<void(const Value& reply)> success;
    // No answer at all: the HTTP client's number and words.
    std::function<void(int code, const std::string& message)> failure;
};

// Returns at once; later exactly one of the two is called, unless the game restarts before.
void sendRequest(const NetworkRequest& request);

// What stands behind "?" in the address.
std::string signedQuery(HttpAction action, const std::string& parameters, const std::string& sid,
                        const std::string& key);
Value decodeReply(std::string_view body);
