#include "platform/Background.h"

#include <SDL_cpuinfo.h>
#include <SDL_thread.h>
#include <malloc.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "core/Guard.h"

namespace {

class Workers {
public:
    Workers() {
#ifdef M_MMAP_THRESHOLD
        // Each thread would keep the memory of the largest pictures that it has unpacked.
        mallopt(M_MMAP_THRESHOLD, 256 << 10);
#endif
        // The library looks at the processor when it is first asked. Two threads that ask at once would find one that
        // can do nothing, and no sound could be played.
        SDL_HasSSE2();
        // The game's loop has a core of its own.
        for (unsigned i = std::clamp(std::thread::hardware_concurrency(), 2u, 5u); i > 1; --i)
            threads_.emplace_back([this](const std::stop_token& end) { serve(end); });
    }
    ~Workers() {
        for (std::jthread& thread : threads_) thread.request_stop();
    }

    void take(std::function<void()> work) {
        {
            const std::lock_guard guard(lock_);
            waiting_.push_back(std::move(work));
        }
        arrived_.notify_one();
    }

private:
    void serve(const std::stop_token& end) {
        std::unique_lock guard(lock_);
        while (arrived_.wait(guard, end, [this] { return !waiting_.empty(); }) && !end.stop_requested()) {
            const std::function<void()> work = std::move(waiting_.front());
            waiting_.pop_front();
            guard.unlock();
            guarded(work);
            guard.lock();
        }
        // What the library remembers of a thread that is not its own.
        SDL_TLSCleanup();
    }

    std::mutex lock_;
    std::condition_variable_any arrived_;
    std::deque<std::function<void()>> waiting_;
    std::vector<std::jthread> threads_;
};

}  // namespace

void runInBackground(std::function<void()> work) {
    static Workers workers;
    workers.take(std::move(work));
}
