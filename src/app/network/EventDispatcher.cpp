/*
 * Sends game requests and passes each reply to the windows, then the data models, then the
 * caller's handler. doAction() goes through sendMasked(), which blocks touches and offers to
 * repeat until a readable reply comes or the request proves unsendable; doNoloadingAction() sends
 * once without a mask. `windows` must be set before either is called.
 */
#include "app/network/EventDispatcher.h"

#include "app/network/ReplyCodes.h"
#include "app/util/NotifyName.h"

EventDispatcher dispatcher;

namespace {

bool isSuccess(const Value& reply) { return reply["code"].integer() == ReplyCode::success; }

// The HTTP client's codes for what no repetition mends: nothing was sent.
bool isUnsendable(int code) {
    enum { UnknownProtocol = 1, BadAddress = 3, BadHeader = 43 };
    return code == UnknownProtocol || code == BadAddress || code == BadHeader;
}

// Refused replies from doAction() come here too, so models must expect codes other than success.
void tellModels(const Value& reply) {
    notifications.post(NOTI_DATA_UPDATE, reply);
    // An answer that came at the second try speaks of changes which the models may know already. The server's numbers
    // win.
    if (const Value state = reply["info"]["state"])
        notifications.post(NOTI_DATA_UPDATE, Value::table({{"code", reply["code"]}, {"info", state}}));
}

void sendMasked(const NetworkRequest& request) {
    const RequestWindows& windows = *dispatcher.windows;
    const auto offerRetry = [&windows, request] { windows.offerRetry([request] { sendMasked(request); }); };
    // Only this copy gets the wrapped callbacks. A repeat starts from the untouched request,
    // otherwise wrappers would pile up and lower the mask more than once.
    NetworkRequest sent = request;
    sent.success = [&windows, request, offerRetry](const Value& reply) {
        windows.removeMask();
        reply ? request.success(reply) : offerRetry();
    };
    sent.failure = [&windows, request, offerRetry](int code, const std::string& message) {
        windows.removeMask();
        if (!isUnsendable(code)) return offerRetry();
        windows.tellFailure(code);
        request.failure(code, message);
    };
    windows.addMask();
    sendRequest(sent);
}

}  // namespace

void EventDispatcher::doAction(HttpAction action, HttpParameters parameters, ReplyHandler success, ReplyHandler failure,
                               double timeout) {
    // The number is drawn once, outside sendMasked(), so that repeats carry the same one.
    NetworkRequest request{action, std::move(parameters), timeout, nextRequestNumber()};
    request.success = [this, success, failure](const Value& reply) {
        windows->readReply(reply);
        tellModels(reply);
        (isSuccess(reply) ? success : failure)(reply);
    };
    // Reached only for unsendable requests; the handler gets an empty value as there is no reply.
    request.failure = [failure](int, const std::string&) { failure({}); };
    sendMasked(request);
}

void EventDispatcher::doNoloadingAction(HttpAction action, HttpParameters parameters, ReplyHandler success,
                                        ReplyHandler failure, double timeout) {
    NetworkRequest request{action, std::move(parameters), timeout};
    request.success = [this, success, failure](const Value& reply) {
        windows->readReply(reply);
        if (!isSuccess(reply)) return failure(reply);
        notifications.post(NOTI_DATA_UPDATE, reply);
        success(reply);
    };
    // The same handler gets the whole reply after a refusal, but a bare text here.
    request.failure = [failure](int, const std::string& message) { failure(message); };
    sendRequest(request);
}
