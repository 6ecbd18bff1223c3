/*
 * Observers are kept in one shared list per name, and a post walks the list that it found at its
 * start. A subscription shares its observer with that list: cancelling marks the observer inactive
 * and takes it out, and a running post skips inactive ones. There is no locking, so a bus and its
 * subscriptions belong to one thread.
 */
#include "core/Notification.h"

#include <algorithm>

#include "core/Log.h"

struct Subscription::Observer {
    // Weak, so that a subscription left over after the bus finds the registry gone and does not
    // keep it alive.
    std::weak_ptr<NotificationBus::Registry> registry;
    std::string name;
    const std::type_info* payload = nullptr;
    std::function<void(const void*)> call;
    bool active = true;
};

struct NotificationBus::Registry {
    using Observers = std::vector<std::shared_ptr<Subscription::Observer>>;

    // A post holds the list that it began with, so whoever changes a list during a post gets a new one.
    static Observers& changeable(std::shared_ptr<Observers>& list) {
        // A count of 1 means that only the map holds the list, which can then be changed in place.
        if (!list || list.use_count() > 1)
            list = list ? std::make_shared<Observers>(*list) : std::make_shared<Observers>();
        return *list;
    }

    std::map<std::string, std::shared_ptr<Observers>, std::less<>> observers;
};

NotificationBus notifications;

NotificationBus::NotificationBus() : registry_(std::make_shared<Registry>()) {}

NotificationBus::~NotificationBus() { clear(); }

Subscription& Subscription::operator=(Subscription&& other) noexcept {
    if (this == &other) return *this;
    cancel();
    observer_ = std::move(other.observer_);
    return *this;
}

void Subscription::cancel() {
    // Emptying the member first makes a second cancel harmless. The local pointer keeps the
    // handler, and whatever it captured, alive until the registry is in order again.
    const std::shared_ptr<Observer> observer = std::move(observer_);
    if (!observer || !observer->active) return;
    // A post already running may hold an older list that still has this observer; only the flag
    // stops it there.
    observer->active = false;
    const auto registry = observer->registry.lock();
    if (!registry) return;
    const auto found = registry->observers.find(observer->name);
    if (found == registry->observers.end()) return;
    std::erase(NotificationBus::Registry::changeable(found->second), observer);
    if (found->second->empty()) registry->observers.erase(found);
}

Subscription NotificationBus::add(std::string_view name, const std::type_info& payload, Call call) {
    if (name.empty()) return {};
    auto observer = std::make_shared<Subscription::Observer>();
    observer->registry = registry_;
    observer->name = name;
    observer->payload = &payload;
    observer->call = std::move(call);
    // For a new name the map makes an empty pointer, which becomes a fresh list here.
    Registry::changeable(registry_->observers[observer->name]).push_back(observer);
    return Subscription(std::move(observer));
}

bool NotificationBus::isHeard(std::string_view name) const {
    const auto found = registry_->observers.find(name);
    return found != registry_->observers.end() && std::any_of(found->second->begin(), found->second->end(),
                                                              [](const auto& observer) { return observer->active; });
}

void NotificationBus::deliver(std::string_view name, const std::type_info& type, const void* payload) {
    const auto found = registry_->observers.find(name);
    if (found == registry_->observers.end()) return;
    // Keeps a handler alive that is removed while it runs.
    const auto observers = found->second;
    for (const auto& observer : *observers) {
        if (!observer->active) continue;
        if (*observer->payload != type) {
            reportFault("notification with two kinds of payload", name);
            continue;
        }
        observer->call(payload);
    }
}

void NotificationBus::clear() {
    // Handlers die with this local at the end, when the registry is already empty and their
    // observers are inactive.
    const auto dropped = std::move(registry_->observers);
    registry_->observers.clear();
    for (const auto& [name, observers] : dropped)
        for (const auto& observer : *observers) observer->active = false;
}
