#pragma once
// The engine calls the game's handlers through `guarded`: a handler that throws is reported as a
// fault and does not resume; whoever called it goes on with the next one.

#include <type_traits>
#include <utility>

// Reports the exception that is being handled.
void reportCaughtException();

template <class Call, class... Arguments>
auto guarded(Call&& call, Arguments&&... arguments) {
    using Result = std::invoke_result_t<Call, Arguments...>;
    try {
        return call(std::forward<Arguments>(arguments)...);
    } catch (...) {
        reportCaughtException();
        return Result();
    }
}
