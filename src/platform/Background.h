#pragma once
// Work that takes long, beside the game's loop.

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

// On one of a few other threads, in the order of asking. When the program ends, what nobody has begun is left.
void runInBackground(std::function<void()> work);

// What will soon be needed, and is worked out before.
template <class Result>
class Ahead {
public:
    explicit Ahead(std::function<Result()> work) : task_(std::make_shared<Task>(std::move(work))) {
        runInBackground([task = task_] { task->finish(); });
    }

    bool isReady() const { return task_->isFinished; }
    // Nobody waits for a thread to become free: what is not begun yet is done here.
    Result& get() const {
        task_->finish();
        return task_->result;
    }

private:
    struct Task {
        explicit Task(std::function<Result()> work) : work(std::move(work)) {}

        void finish() {
            std::call_once(once, [this] {
                result = work();
                isFinished = true;
            });
        }

        const std::function<Result()> work;
        std::once_flag once;
        std::atomic<bool> isFinished = false;
        Result result;
    };
    std::shared_ptr<Task> task_;
};
