/*
 * Fetches files over HTTP, singly or as a list with a limited number under way. A single download
 * is a chain of attempts, each begun by the time-out of the one before. A list starts a few such
 * chains; whenever one ends, its outcome is recorded and posted and the next file takes its place,
 * until every file has ended. Callbacks of a list are tied to a token that clear() drops, so late
 * ones change nothing.
 */
#include "app/network/Download.h"

#include <numeric>

#include "core/Log.h"
#include "platform/Files.h"
#include "platform/Http.h"

namespace {

constexpr int timedOut = 28;

// With the defaults of 180 seconds, a step of 60 and retryTimes 2, attempts wait 180, 240, 300 and
// 360 seconds; the fourth time-out has retriesMade 3 and is reported.
void attempt(const Download& download, int retriesMade) {
    HttpRequest request{
        .url = download.url,
        .timeoutSeconds = download.timeout,
        .acceptEncoding = "deflate",
        .largestBody = download.largestBody,
        .progress = download.progress,
    };
    http.get(std::move(request), [download, retriesMade](const HttpOutcome& outcome) {
        if (outcome.errorCode == 0 && outcome.status == 200) return download.success(outcome.body);
        // Both kinds of code share one number here. HTTP statuses have three digits, so none can
        // pass for the time-out below.
        const int code = outcome.errorCode ? outcome.errorCode : outcome.status;
        trace("download failed", code, download.url);
        if (code == timedOut && retriesMade <= download.retryTimes) {
            Download again = download;
            again.timeout += again.timeoutStep;
            return attempt(again, retriesMade + 1);
        }
        if (download.failure)
            download.failure(std::to_string(code), outcome.errorCode ? outcome.errorMessage : outcome.body);
    });
}

}  // namespace

void downloadFile(Download download) { attempt(download, 0); }

void downloadImage(Download download, int kind, int row) {
    const std::string path = files.writableDirectory() + "IMAGESTR" + std::to_string(kind) + std::to_string(row);
    // The captures copy the caller's handlers before success is replaced. Code "200" in a failure
    // therefore means that the picture arrived but could not be stored.
    download.success = [path, success = download.success, failure = download.failure](const std::string& body) {
        if (writeFile(path, body)) return success(path);
        if (failure) failure("200", "cannot be saved");
    };
    downloadFile(std::move(download));
}

// --- the list

// A call that does nothing once another run has begun or the list is gone.
template <class Call>
auto DownloadStuff::duringThisRun(Call call) {
    // A weak pointer, so that waiting callbacks do not keep the run alive themselves.
    return [run = std::weak_ptr<int>(run_), call = std::move(call)](const auto&... arguments) {
        if (!run.expired()) call(arguments...);
    };
}

void DownloadStuff::start(std::vector<Task> tasks) {
    clear();
    tasks_ = std::move(tasks);
    // Must exist before the first startNext(), whose callbacks bind to it. An empty list starts
    // nothing and so posts no DOWNLOAD_COMPLETE.
    run_ = std::make_shared<int>();
    for (std::size_t i = 0; i < maxDownloadNum_; ++i) startNext();
}

void DownloadStuff::clear() {
    run_.reset();
    tasks_.clear();
    next_ = 0;
    result_ = {};
}

std::int64_t DownloadStuff::getDownloadedSize() const {
    return std::accumulate(tasks_.begin(), tasks_.end(), std::int64_t{0},
                           [](std::int64_t sum, const Task& task) { return sum + task.received; });
}

void DownloadStuff::startNext() {
    if (next_ >= tasks_.size()) return;
    const std::size_t index = next_++;
    const Task& task = tasks_[index];
    downloadFile({
        .url = task.url,
        .timeout = 60,
        .timeoutStep = 10,
        .retryTimes = 1,
        .largestBody = task.largestBody,
        .success = duringThisRun([this, index](const std::string& body) {
            // A task without a savePath ends as failed, even though its body arrived.
            const bool isSaved = !tasks_[index].savePath.empty() && writeFile(tasks_[index].savePath, body);
            tasks_[index].received = isSaved ? static_cast<std::int64_t>(body.size()) : 0;
            end(index, isSaved);
        }),
        .failure = duringThisRun([this, index](const std::string&, const std::string&) {
            tasks_[index].received = 0;
            end(index, false);
        }),
        .progress = duringThisRun([this, index](std::int64_t received, std::int64_t) {
            tasks_[index].received = received;
            notifications.post(DOWNLOAD_PROGRESS, {tasks_[index], index});
        }),
    });
}

void DownloadStuff::end(std::size_t index, bool isSaved) {
    (isSaved ? result_.successList : result_.errorList).push_back(index);
    // Held apart from the object's own token, because an observer may replace that one during the
    // post.
    const std::weak_ptr<int> run = run_;
    notifications.post(isSaved ? DOWNLOAD_SUCCESS : DOWNLOAD_FAILED, {tasks_[index], index});
    // An observer may have cleared the list, or started another one.
    if (run.expired()) return;
    // Counts ended files, not started ones. Of seven files with five slots, the first two ends
    // start the last two files, the next four find nothing to start, and the seventh completes the
    // list.
    if (result_.successList.size() + result_.errorList.size() < tasks_.size()) return startNext();
    // A copy, since an observer that clears or restarts the list empties result_.
    notifications.post(DOWNLOAD_COMPLETE, Result(result_));
}
