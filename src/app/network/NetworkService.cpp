/*
 * Turns an action and its parameters into a signed HTTP GET and hands the unpacked reply to the
 * request's callbacks. sendRequest picks the server, signs the query with that server's sid, adds
 * the headers and passes the body of the answer through decodeReply. The server comes from
 * selectedGameServer, a replaceable function pointer whose default yields an empty server, which
 * sends requests to the common address.
 */
#include "app/network/NetworkService.h"

#include <random>

#include "app/util/GameConf.h"
#include "app/util/PlatformUtil.h"
#include "core/Json.h"
#include "core/Log.h"
#include "platform/Codec.h"
#include "platform/Http.h"

namespace {

constexpr std::size_t prefixSize = 32;
// 64 * 2^20 = 67108864, the limit handed to gunzip for the unpacked text.
constexpr std::size_t largestReply = 64u << 20;
constexpr double usualTimeout = 30;

// Everything goes to the selected server, but what leads to a server goes to the public one.
GameServer destinationOf(HttpAction action) {
    GameServer server = selectedGameServer();
    const bool isCommon = action == request::GET_VERSION_INFO || action == request::GET_SERVER_LIST;
    // The selected server's sid is kept even here, so the signature and the sid header still
    // agree.
    if (isCommon || server.address.empty()) return {gameConf->COMMON_SERVER_URL, DEFAULT_SERVER_CODE, server.sid};
    return server;
}

}  // namespace

GameServer (*selectedGameServer)() = [] { return GameServer{}; };

HttpParameters::HttpParameters(const Value& parameters) {
    // Only a list, or a table with a "0" key, is kept; other values leave list_ at its default.
    if (parameters.isList() || !parameters["0"].isAbsent()) list_ = parameters;
}

std::string HttpParameters::json() const { return toJson(list_); }

std::string nextRequestNumber() {
    // Drawn once per process, so numbers run like 81-1, 81-2 and a restart normally changes the
    // first part.
    static const std::string process = std::to_string(std::random_device()());
    static int last = 0;
    return process + "-" + std::to_string(++last);
}

std::string signedQuery(HttpAction action, const std::string& parameters, const std::string& sid,
                        const std::string& key) {
    const std::string name(action.wireName);
    // The hash covers the raw parameters, not their percent-encoded form, and depends on this
    // exact order of joining.
    return "action=" + name + "&params=" + percentEncode(parameters) + "&sign=" + md5(name + parameters + sid + key);
}

Value decodeReply(std::string_view body) {
    if (body.size() <= prefixSize) return {};
    const std::optional<std::string> text = gunzip(body.substr(prefixSize), largestReply);
    // Failed unpacking and JSON that is not a table both end as an empty Value.
    const Value reply = text ? parseJson(*text) : Value();
    return reply.isTable() ? reply : Value();
}

void sendRequest(const NetworkRequest& request) {
    const GameServer server = destinationOf(request.action);
    // A timeout of zero or less becomes 30 seconds.
    HttpRequest http{
        .url = server.address + "?" +
               signedQuery(request.action, request.parameters.json(), server.sid, gameConf->LOGIC_KEY),
        .timeoutSeconds = request.timeout > 0 ? request.timeout : usualTimeout,
    };
    if (!server.sid.empty()) http.headers.push_back("sid:" + server.sid);
    http.headers.push_back("CHANNELID:" + gameConf->PCLId);
    http.headers.push_back("SERVERCODE:" + server.code);
    if (!request.number.empty()) http.headers.push_back("REQUESTNUMBER:" + request.number);
    if (!isIosDevice() && !isAndroidDevice()) http.headers.push_back("os:pc");

    // The address holds the log-in token and the reply the session id: only names and codes are logged.
    trace("request", request.action.wireName);
    ::http.get(std::move(http), [request](const HttpOutcome& outcome) {
        // The request is captured by copy, so its callbacks remain usable after sendRequest
        // returns.
        if (outcome.errorCode != 0) {
            trace("no answer", request.action.wireName, outcome.errorCode, outcome.errorMessage);
            return request.failure(outcome.errorCode, outcome.errorMessage);
        }
        const Value reply = decodeReply(outcome.body);
        trace(reply ? "reply" : "unreadable reply", request.action.wireName, reply["code"]);
        // An unreadable reply also arrives here, as an empty Value; failure reports only a nonzero
        // errorCode.
        request.success(reply);
    });
}
