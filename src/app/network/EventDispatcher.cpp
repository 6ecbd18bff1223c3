#include "app/network/EventDispatcher.h"

#include "app/network/HttpDelegete.h"
#include "app/network/ReplyCodes.h"
#include "app/ui/LoadingLayer.h"
#include "app/util/GameCommon.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

EventDispatcher dispatcher;

namespace {

enum HttpError { HostNotResolved = 6, NoConnection = 7, TimedOut = 28 };

bool isSuccess(const Value& reply) { return reply["code"].integer() == ReplyCode::success; }

void sendMasked(const NetworkRequest& request);

void offerRetry(const NetworkRequest& request, int code) {
    if (code == HostNotResolved || code == NoConnection || code == TimedOut) {
        co::newTipTextDialog(
            LocalizedString("public.networkError"), [request] { sendMasked(request); },
            LocalizedString("public.retry"));
        return;
    }
    co::showTipText(LocalizedString("network.error") + ", code:" + std::to_string(code));
    request.failure(code, "");
}

void sendMasked(const NetworkRequest& request) {
    addLoadingMask();
    NetworkRequest sent = request;
    sent.success = [request](const Value& reply) {
        removeLoadingMask();
        request.success(reply);
    };
    sent.failure = [request](int code, const std::string&) {
        removeLoadingMask();
        offerRetry(request, code);
    };
    sendRequest(sent);
}

}  // namespace

void EventDispatcher::doAction(HttpAction action, HttpParameters parameters, ReplyHandler success, ReplyHandler failure,
                               double timeout) {
    NetworkRequest request{action, std::move(parameters), timeout};
    request.success = [success, failure](const Value& reply) {
        parseByControlModule(reply);
        notifications.post(NOTI_DATA_UPDATE, reply);
        (isSuccess(reply) ? success : failure)(reply);
    };
    request.failure = [failure](int, const std::string&) { failure({}); };
    sendMasked(request);
}

void EventDispatcher::doNoloadingAction(HttpAction action, HttpParameters parameters, ReplyHandler success,
                                        ReplyHandler failure, double timeout) {
    NetworkRequest request{action, std::move(parameters), timeout};
    request.success = [success, failure](const Value& reply) {
        parseByControlModule(reply);
        if (!isSuccess(reply)) return failure(reply);
        notifications.post(NOTI_DATA_UPDATE, reply);
        success(reply);
    };
    request.failure = [failure](int, const std::string& message) { failure(message); };
    sendRequest(request);
}
