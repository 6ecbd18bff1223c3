#pragma once
// Every request to the game server goes through here:
//
//     dispatcher.doAction(request::HERO_UPSTAR, {heroId}, "HERO_UPSTAR_SUCCESS");
//     dispatcher.doAction(request::INNERSHARE_REFRESH, {}, bind([this](const Value& reply) { ... }));
//
// A reply first reaches the data models (NOTI_DATA_UPDATE), then the caller, whose handler so always
// finds the models up to date. The answer never comes before the call has returned. Refusals show their
// text or dialog by themselves; a failure handler is for what the screen has to do besides.

#include <concepts>
#include <functional>
#include <string>

#include "app/network/HttpActions.h"
#include "app/network/NetworkService.h"
#include "core/Notification.h"

// Nothing, the name of a notification that is posted with the reply, or a function of it.
class ReplyHandler {
public:
    ReplyHandler() = default;
    ReplyHandler(const char* notification) : ReplyHandler(std::string(notification)) {}
    ReplyHandler(std::string notification)
        : call_([name = std::move(notification)](const Value& reply) {
              notifications.post(Notification<Value>{name}, reply);
          }) {}
    ReplyHandler(Notification<Value> notification) : ReplyHandler(std::string(notification.name)) {}
    ReplyHandler(Notification<> notification)
        : call_([notification](const Value&) { notifications.post(notification); }) {}
    template <std::invocable<const Value&> Call>
    ReplyHandler(Call call) : call_(std::move(call)) {}
    template <std::invocable Call>
    ReplyHandler(Call call) : call_([call = std::move(call)](const Value&) mutable { call(); }) {}

    void operator()(const Value& reply) const {
        if (call_) call_(reply);
    }

private:
    std::function<void(const Value& reply)> call_;
};

// What players see of requests. Who knows windows hands it in.
struct RequestWindows {
    // Blocks touches; raised and lowered once for each request.
    void (*addMask)();
    void (*removeMask)();
    // Every reply, before anybody else sees it; absent when none could be read.
    void (*readReply)(const Value& reply);
    // The answer is missing or cannot be read, and the player waits for it.
    void (*offerRetry)(std::function<void()> retry);
    // The request could not even be sent, for the HTTP client's reason.
    void (*tellFailure)(int code);
};

class EventDispatcher {
public:
    const RequestWindows* windows = nullptr;

    // For what the player asked for: blocks touches until the answer is there. When it is missing or damaged,
    // for whatever reason, the player sends the same request again, and the server tells by its number what it has
    // done already. So nothing is bought twice, and nothing that was won is lost.
    void doAction(HttpAction action, HttpParameters parameters = {}, ReplyHandler success = {},
                  ReplyHandler failure = {}, double timeout = 0);
    // For what the game asks by itself. Without an answer the failure gets the reason as a text; the
    // models never see a refusal.
    void doNoloadingAction(HttpAction action, HttpParameters parameters = {}, ReplyHandler success = {},
                           ReplyHandler failure = {}, double timeout = 0);
};

extern EventDispatcher dispatcher;
