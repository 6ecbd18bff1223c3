#pragma once
// The one channel on which parts of the client tell each other that something happened.
//
// A notification's name carries the type of its payload, so a wrong payload does not compile:
//     inline constexpr Notification<LevelChange> NOTI_LEVEL_UP{"NOTI_LEVEL_UP"};
//     Subscription heard = notifications.observe(NOTI_LEVEL_UP, [](const LevelChange& change) {...});
//     notifications.post(NOTI_LEVEL_UP, {3, 4});
//
// Delivery is synchronous and in order of registration. A post reaches the observers that were there
// when it began and still are; observers may be added and removed, and whole screens destroyed,
// while it runs. Names are compared by their text.

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

template <class Payload = void>
struct Notification {
    std::string_view name;
};

// Ends the observation when it is destroyed. May outlive the bus.
class Subscription {
public:
    Subscription() = default;
    Subscription(Subscription&& other) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept;
    ~Subscription() { cancel(); }

    void cancel();

private:
    friend class NotificationBus;
    struct Observer;
    explicit Subscription(std::shared_ptr<Observer> observer) : observer_(std::move(observer)) {}

    std::shared_ptr<Observer> observer_;
};

class NotificationBus {
public:
    NotificationBus();
    ~NotificationBus();
    NotificationBus(const NotificationBus&) = delete;
    NotificationBus& operator=(const NotificationBus&) = delete;

    template <class Payload, class Handler>
    [[nodiscard]] Subscription observe(const Notification<Payload>& notification, Handler handler) {
        if constexpr (std::is_void_v<Payload>)
            return add(notification.name, typeid(void),
                       [handler = std::move(handler)](const void*) mutable { handler(); });
        else
            return add(notification.name, typeid(Payload), [handler = std::move(handler)](const void* payload) mutable {
                handler(*static_cast<const Payload*>(payload));
            });
    }

    void post(const Notification<void>& notification) { deliver(notification.name, typeid(void), nullptr); }
    template <class Payload>
    requires(!std::is_void_v<Payload>) void post(const Notification<Payload>& notification,
                                                 const std::type_identity_t<Payload>& payload) {
        deliver(notification.name, typeid(Payload), &payload);
    }

    // Whether anybody would hear it now.
    bool isHeard(std::string_view name) const;

    // Drops every observer; a soft restart begins with it.
    void clear();

    struct Registry;

private:
    using Call = std::function<void(const void* payload)>;
    Subscription add(std::string_view name, const std::type_info& payload, Call call);
    void deliver(std::string_view name, const std::type_info& type, const void* payload);

    std::shared_ptr<Registry> registry_;
};

extern NotificationBus notifications;
