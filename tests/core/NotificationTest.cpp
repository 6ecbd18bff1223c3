/*
 * Checks in which order a bus calls its observers, also when they change the bus in the middle of
 * a post, and that a module can be found by name and reset. Observers append to a shared string,
 * so one comparison shows who was called and when.
 */
#include "core/Notification.h"

#include <gtest/gtest.h>

#include <optional>

#include "core/Module.h"

namespace {

constexpr Notification<int> COUNTED{"COUNTED"};
constexpr Notification<> RANG{"RANG"};

struct Heard {
    std::string order;
};

}  // namespace

TEST(Notification, ReachesObserversInOrderOfRegistration) {
    NotificationBus bus;
    std::string order;
    auto first = bus.observe(COUNTED, [&](int n) { order += "a" + std::to_string(n); });
    auto second = bus.observe(COUNTED, [&](int n) { order += "b" + std::to_string(n); });
    auto other = bus.observe(RANG, [&] { order += "!"; });
    bus.post(COUNTED, 1);
    bus.post(RANG);
    EXPECT_EQ(order, "a1b1!");
}

TEST(Notification, ObserversComeAndGoDuringAPost) {
    NotificationBus bus;
    std::string order;
    std::optional<Subscription> first, second, third, late;
    // This observer removes itself while it runs, and the second before its turn, so neither is
    // heard again. The one it adds has to wait for the next post: first "13", then "3late".
    first = bus.observe(RANG, [&] {
        order += "1";
        first.reset();
        second.reset();
        late = bus.observe(RANG, [&] { order += "late"; });
    });
    second = bus.observe(RANG, [&] { order += "2"; });
    third = bus.observe(RANG, [&] { order += "3"; });
    bus.post(RANG);
    EXPECT_EQ(order, "13");
    order.clear();
    bus.post(RANG);
    EXPECT_EQ(order, "3late");
}

TEST(Notification, NestedPostsEndFirstAndClearingStopsThePost) {
    NotificationBus bus;
    std::string order;
    auto first = bus.observe(RANG, [&] {
        // The inner post runs to its end before "r" is added; the clearing then takes `second`
        // away before its turn.
        bus.post(COUNTED, 5);
        order += "r";
        bus.clear();
    });
    auto counted = bus.observe(COUNTED, [&](int) { order += "c"; });
    auto second = bus.observe(RANG, [&] { order += "never"; });
    bus.post(RANG);
    EXPECT_EQ(order, "cr");
}

namespace {

struct Session {
    int level = 1;
};
Module<Session> session{"tests/Session"};

}  // namespace

TEST(Module, LoadingAgainGivesStartValues) {
    ModuleBase* found = ModuleBase::find("tests/Session");
    ASSERT_EQ(found, &session);
    found->load();
    session->level = 9;
    // Loading must replace the 9 by the initial value of the struct, not keep the old object.
    found->load();
    EXPECT_EQ(session->level, 1);
    EXPECT_EQ(ModuleBase::find("tests/None"), nullptr);
}
