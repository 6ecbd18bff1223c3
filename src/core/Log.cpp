/*
 * Plain lines and faults pass through one function, which writes to stderr if that is enabled and
 * then calls the single listener. One mutex guards the switch, the listener and the writing, so
 * lines from several threads do not mix.
 */
#include "core/Log.h"

#include <cstdio>
#include <mutex>

#include "core/Json.h"

namespace {

struct LogState {
    std::mutex mutex;
    LogListener listener;
    bool toStderr = true;
};

// Never destroyed: objects that die at process end still log.
LogState& state() {
    static auto* log = new LogState;
    return *log;
}

void emit(std::string_view line, bool isFault) {
    LogListener listener;
    {
        std::lock_guard lock(state().mutex);
        if (state().toStderr) std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
        // Copied under the lock and called after its release, so a listener may replace itself
        // without a deadlock.
        listener = state().listener;
    }
    if (listener) listener(line, isFault);
}

}  // namespace

void writeLog(std::string_view line) { emit(line, false); }

void traceTable(const Value& table) { writeLog(toJson(table)); }

void reportFault(std::string_view what, std::string_view which) {
    std::string line("fault: ");
    line.append(what).append(": ").append(which);
    emit(line, true);
}

LogListener setLogListener(LogListener listener) {
    std::lock_guard lock(state().mutex);
    std::swap(listener, state().listener);
    return listener;
}

void setLogToStderr(bool enabled) {
    std::lock_guard lock(state().mutex);
    state().toStderr = enabled;
}
