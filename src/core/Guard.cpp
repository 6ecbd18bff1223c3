/*
 * Sorts the exception being handled; call it only inside a catch block, as rethrowing elsewhere
 * terminates.
 */
#include "core/Guard.h"

#include <exception>

#include "core/Log.h"

void reportCaughtException() {
    try {
        throw;
    } catch (const std::exception& error) {
        reportFault("handler failed", error.what());
    } catch (...) {
        reportFault("handler failed", "unknown exception");
    }
}
