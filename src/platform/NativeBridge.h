#pragma once
// Calls from the game into the application that hosts it (publisher log-in, payment, sharing,
// notifications, clipboard), and the names that the host calls back.
//
// On a phone the host is the store package of the edition. Here a stand-in answers every call that
// any edition makes; it lives in platform/host/.
//
//     nativeBridge.call(PACKAGE_NAME, "localNotificationPush", {seconds, text});                    // Android
//     nativeBridge.call("PlatformUtil", "localNotificationPush", {{"time", seconds}, {"message", text}});  // iOS

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

// A function that the host calls later, once or never, with one text or record.
using HostFunction = std::function<void(const Value& answer)>;

// Android knows an argument by its place, iOS by its name.
struct HostArgument {
    template <class T>
    requires std::is_convertible_v<T, Value> HostArgument(T&& value) : value(std::forward<T>(value)) {}
    HostArgument(HostFunction function) : function(std::move(function)) {}
    HostArgument(std::string_view name, Value value) : name(name), value(std::move(value)) {}
    HostArgument(std::string_view name, HostFunction function) : name(name), function(std::move(function)) {}

    std::string name;
    Value value;
    HostFunction function;
};

// What a method of the host was called with. Reading what is not there is harmless.
class HostArguments {
public:
    HostArguments(std::vector<HostArgument> arguments) : arguments_(std::move(arguments)) {}

    Value operator[](std::size_t place) const;
    Value operator[](std::string_view name) const;
    HostFunction function(std::size_t place) const;
    HostFunction function(std::string_view name) const;
    std::size_t size() const { return arguments_.size(); }

private:
    const HostArgument* find(std::string_view name) const;

    std::vector<HostArgument> arguments_;
};

class NativeBridge {
public:
    // A class or method that the host does not have does nothing and gives an absent result.
    Value call(std::string_view className, std::string_view method, std::vector<HostArgument> arguments = {});

    using Method = std::function<Value(const HostArguments& arguments)>;
    void provide(std::string_view className, std::string_view method, Method implementation);
    void withdrawAll() { methods_.clear(); }
    // The class that takes most calls, as the host names it.
    std::string hostClass;

    // Global names that the host calls, such as "paySuccess", with plain values.
    using Callback = std::function<void(const std::vector<Value>& arguments)>;
    void onHostCall(std::string_view name, Callback callback);
    void hostCalls(std::string_view name, const std::vector<Value>& arguments = {});

private:
    std::map<std::string, Method, std::less<>> methods_;
    std::map<std::string, Callback, std::less<>> callbacks_;
};

extern NativeBridge nativeBridge;
