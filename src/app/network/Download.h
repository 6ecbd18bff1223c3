#pragma once
// Plain files from the web: one at a time, or a list of them with a few under way at once.

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "core/Notification.h"

struct Download {
    std::string url;
    // For one attempt. Each attempt after a time-out waits longer.
    double timeout = 180;
    double timeoutStep = 60;
    // How many time-outs may be forgiven, less one.
    int retryTimes = 2;
    std::size_t largestBody = 256u << 20;

    std::function<void(const std::string& body)> success;
    // The code is an HTTP status ("404"; the message is then the body) or a number of the HTTP client
    // ("7", "28").
    std::function<void(const std::string& code, const std::string& message)> failure;
    std::function<void(std::int64_t received, std::int64_t total)> progress;
};
void downloadFile(Download download);

// Keeps the picture in the writable directory, under a name made of `kind` and `row`; success gets its path.
void downloadImage(Download download, int kind, int row);

// Downloads a list of files, five at once, each saved as soon as it is there.
class DownloadStuff {
public:
    struct Task {
        std::string url, savePath;
        // What the caller knows the file by.
        std::string key;
        // A longer file is refused.
        std::size_t largestBody = 256u << 20;
        std::int64_t received = 0;
    };
    // What observers hear; `index` counts from 0.
    struct TaskEvent {
        const Task& task;
        std::size_t index;
    };
    // In the order in which the files ended.
    struct Result {
        std::vector<std::size_t> successList, errorList;
    };
    static constexpr Notification<TaskEvent> DOWNLOAD_SUCCESS{"download_download_success"};
    static constexpr Notification<TaskEvent> DOWNLOAD_FAILED{"download_download_failed"};
    static constexpr Notification<TaskEvent> DOWNLOAD_PROGRESS{"download_download_progress"};
    static constexpr Notification<Result> DOWNLOAD_COMPLETE{"download_download_complete"};

    DownloadStuff() = default;
    DownloadStuff(const DownloadStuff&) = delete;
    ~DownloadStuff() { clear(); }

    // Forgets the list before; what is still under way for it ends unheard.
    void start(std::vector<Task> tasks);
    void clear();
    void setMaxDownloadNum(std::size_t count) { maxDownloadNum_ = count; }
    std::int64_t getDownloadedSize() const;

private:
    void startNext();
    void end(std::size_t index, bool isSaved);
    template <class Call>
    auto duringThisRun(Call call);

    std::vector<Task> tasks_;
    std::size_t next_ = 0, maxDownloadNum_ = 5;
    Result result_;
    // Renewed by each start; late events of an earlier run find theirs gone.
    std::shared_ptr<int> run_;
};
