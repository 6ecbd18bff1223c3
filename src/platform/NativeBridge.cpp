#include "platform/NativeBridge.h"

#include <algorithm>

#include "core/Log.h"

NativeBridge nativeBridge;

namespace {

HostFunction orNothing(const HostFunction& function) {
    return function ? function : [](const Value&) {};
}

}  // namespace

const HostArgument* HostArguments::find(std::string_view name) const {
    const auto found = std::find_if(arguments_.begin(), arguments_.end(),
                                    [&](const HostArgument& argument) { return argument.name == name; });
    return found == arguments_.end() ? nullptr : &*found;
}

Value HostArguments::operator[](std::size_t place) const {
    return place < arguments_.size() ? arguments_[place].value : Value();
}

Value HostArguments::operator[](std::string_view name) const {
    const HostArgument* argument = find(name);
    return argument ? argument->value : Value();
}

HostFunction HostArguments::function(std::size_t place) const {
    return orNothing(place < arguments_.size() ? arguments_[place].function : nullptr);
}

HostFunction HostArguments::function(std::string_view name) const {
    const HostArgument* argument = find(name);
    return orNothing(argument ? argument->function : nullptr);
}

Value NativeBridge::call(std::string_view className, std::string_view method, std::vector<HostArgument> arguments) {
    const std::string name = std::string(className) + "." + std::string(method);
    const auto found = methods_.find(name);
    if (found != methods_.end()) return Method(found->second)(std::move(arguments));
    trace("the host has no", name);
    return {};
}

void NativeBridge::provide(std::string_view className, std::string_view method, Method implementation) {
    methods_[std::string(className) + "." + std::string(method)] = std::move(implementation);
}

void NativeBridge::onHostCall(std::string_view name, Callback callback) {
    callbacks_[std::string(name)] = std::move(callback);
}

void NativeBridge::hostCalls(std::string_view name, const std::vector<Value>& arguments) {
    const auto found = callbacks_.find(name);
    if (found == callbacks_.end()) return trace("the game does not know the host's call", name);
    Callback(found->second)(arguments);
}
