#include "app/network/EventDispatcher.h"

#include "app/network/ReplyCodes.h"
#include "app/util/NotifyName.h"

EventDispatcher dispatcher;

namespace {

bool isSuccess(const Value& reply) { return reply["code"].integer() == ReplyCode::success; }

void sendMasked(const NetworkRequest& request) {
    dispatcher.windows->addMask();
    NetworkRequest sent = request;
    sent.success = [request](const Value& reply) {
        dispatcher.windows->removeMask();
        request.success(reply);
    };
    sent.failure = [request](int code, const std::string&) {
        dispatcher.windows->removeMask();
        dispatcher.windows->offerRetry(
            code, [request] { sendMasked(request); }, [request, code] { request.failure(code, ""); });
    };
    sendRequest(sent);
}

}  // namespace

void EventDispatcher::doAction(HttpAction action, HttpParameters parameters, ReplyHandler success, ReplyHandler failure,
                               double timeout) {
    NetworkRequest request{action, std::move(parameters), timeout};
    request.success = [this, success, failure](const Value& reply) {
        windows->readReply(reply);
        notifications.post(NOTI_DATA_UPDATE, reply);
        (isSuccess(reply) ? success : failure)(reply);
    };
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
    request.failure = [failure](int, const std::string& message) { failure(message); };
    sendRequest(request);
}
