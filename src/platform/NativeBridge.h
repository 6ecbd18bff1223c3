#pragma once
// Calls from the game into the application that hosts it (publisher log-in, payment, sharing,
// notifications, clipboard), and the names that the host calls back.
//
// On a phone the host is the store package of the edition. Here a stand-in answers every call that
// any edition makes; it lives in platform/host/.

#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/Value.h"

// A number, text or record, or a function that the host calls later with one text.
using HostFunction = std::function<void(const std::string&)>;
using HostArgument = std::variant<Value, HostFunction>;

class NativeBridge {
public:
    // A class or method that the host does not have does nothing and gives an absent result.
    Value call(std::string_view className, std::string_view method, std::vector<HostArgument> arguments = {});

    using Method = std::function<Value(const std::vector<HostArgument>& arguments)>;
    void provide(std::string_view className, std::string_view method, Method method_);

    // Global names that the host calls, such as "paySuccess", with plain values.
    using Callback = std::function<void(const std::vector<Value>& arguments)>;
    void onHostCall(std::string_view name, Callback callback);
    void hostCalls(std::string_view name, const std::vector<Value>& arguments = {});
};

extern NativeBridge nativeBridge;
