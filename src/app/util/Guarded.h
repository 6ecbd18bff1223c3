#pragma once
// Runs a piece of a frame. An error that nobody caught is logged, and the game goes on: the interrupted
// handler does not resume, everything else does.

#include <exception>

#include "core/Log.h"

template <class Call>
void guarded(Call&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        reportFault("uncaught error", error.what());
    }
}
