#include "platform/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <map>
#include <utility>

Http http;

namespace {

// A request that we refuse to send; libcurl's own number for it.
constexpr int badRequest = CURLE_BAD_FUNCTION_ARGUMENT;

struct Transfer {
    HttpRequest request;
    Http::Handler handler;
    HttpOutcome outcome;
    bool done = false;

    CURL* easy = nullptr;
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";
    std::int64_t received = 0, total = 0;
    bool progressed = false;

    Transfer() = default;
    Transfer(const Transfer&) = delete;
    ~Transfer() {
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
};

std::size_t takeBody(char* bytes, std::size_t, std::size_t size, void* target) {
    auto& transfer = *static_cast<Transfer*>(target);
    std::string& body = transfer.outcome.body;
    if (size > transfer.request.largestBody - std::min(body.size(), transfer.request.largestBody)) return 0;
    body.append(bytes, size);
    return size;
}

// Only notes the numbers: nobody may be called while libcurl works.
int takeProgress(void* target, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
    auto& transfer = *static_cast<Transfer*>(target);
    transfer.progressed = transfer.progressed || received != transfer.received;
    transfer.received = received;
    transfer.total = total;
    return 0;
}

// A value with a line break would add headers of its own.
bool isCleanHeader(const std::string& line) {
    return std::none_of(line.begin(), line.end(), [](unsigned char c) { return c < ' ' || c == 127; });
}

bool isOnThisMachine(const std::string& url) {
    return url.starts_with("http://127.0.0.1") || url.starts_with("http://localhost");
}

CURL* makeEasy(Transfer& transfer) {
    CURL* easy = curl_easy_init();
    const HttpRequest& request = transfer.request;
    for (const std::string& line : request.headers)
        transfer.headers = curl_slist_append(transfer.headers, line.c_str());
    curl_easy_setopt(easy, CURLOPT_PRIVATE, &transfer);
    curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    // Headers may hold a session id, which must not follow to wherever a redirect leads.
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, request.headers.empty() ? 1L : 0L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer.headers);
    if (!request.acceptEncoding.empty())
        curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, request.acceptEncoding.c_str());
    if (isOnThisMachine(request.url)) curl_easy_setopt(easy, CURLOPT_PROXY, "");
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeoutSeconds * 1000));
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, transfer.error);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, takeBody);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, &transfer);
    curl_easy_setopt(easy, CURLOPT_NOPROGRESS, request.progress ? 0L : 1L);
    curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, takeProgress);
    curl_easy_setopt(easy, CURLOPT_XFERINFODATA, &transfer);
    return easy;
}

}  // namespace

struct Http::Transfers {
    CURLM* multi = nullptr;
    std::map<int, Transfer> open;
    int lastNumber = 0;

    void drop(std::map<int, Transfer>::iterator transfer) {
        if (transfer->second.easy) curl_multi_remove_handle(multi, transfer->second.easy);
        open.erase(transfer);
    }

    void reportProgress();
    void collectFinished();
    void deliver();
};

Http::Http() : transfers_(std::make_unique<Transfers>()) {}
Http::~Http() { cancelAll(); }

int Http::get(HttpRequest request, Handler handler) {
    const int number = ++transfers_->lastNumber;
    Transfer& transfer = transfers_->open[number];
    transfer.request = std::move(request);
    transfer.handler = std::move(handler);
    if (!std::all_of(transfer.request.headers.begin(), transfer.request.headers.end(), isCleanHeader)) {
        transfer.outcome.errorCode = badRequest;
        transfer.outcome.errorMessage = "a header holds control characters";
        transfer.done = true;
        return number;
    }
    if (!transfers_->multi) {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        transfers_->multi = curl_multi_init();
    }
    transfer.easy = makeEasy(transfer);
    curl_multi_add_handle(transfers_->multi, transfer.easy);
    return number;
}

void Http::cancel(int request) {
    if (const auto found = transfers_->open.find(request); found != transfers_->open.end()) transfers_->drop(found);
}

void Http::cancelAll() {
    while (!transfers_->open.empty()) transfers_->drop(transfers_->open.begin());
    curl_multi_cleanup(std::exchange(transfers_->multi, nullptr));
}

bool Http::isIdle() const { return transfers_->open.empty(); }

void Http::poll() {
    if (isIdle()) return;
    int running = 0;
    if (transfers_->multi) curl_multi_perform(transfers_->multi, &running);
    transfers_->reportProgress();
    transfers_->collectFinished();
    transfers_->deliver();
}

// Handlers may start and cancel requests, so each step below walks over numbers, not over the map.
void Http::Transfers::reportProgress() {
    std::vector<int> progressed;
    for (const auto& [number, transfer] : open)
        if (transfer.progressed) progressed.push_back(number);
    for (const int number : progressed) {
        const auto found = open.find(number);
        if (found == open.end()) continue;
        found->second.progressed = false;
        const auto progress = found->second.request.progress;
        progress(found->second.received, found->second.total);
    }
}

void Http::Transfers::collectFinished() {
    int waiting = 0;
    while (const CURLMsg* message = multi ? curl_multi_info_read(multi, &waiting) : nullptr) {
        if (message->msg != CURLMSG_DONE) continue;
        Transfer* transfer = nullptr;
        long status = 0;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
        const CURLcode code = message->data.result;
        transfer->outcome.errorCode = code;
        transfer->outcome.status = static_cast<int>(status);
        if (code != CURLE_OK)
            transfer->outcome.errorMessage = *transfer->error ? transfer->error : curl_easy_strerror(code);
        transfer->done = true;
    }
}

void Http::Transfers::deliver() {
    std::vector<int> finished;
    for (const auto& [number, transfer] : open)
        if (transfer.done) finished.push_back(number);
    for (const int number : finished) {
        const auto found = open.find(number);
        if (found == open.end()) continue;
        const Handler handler = std::move(found->second.handler);
        const HttpOutcome outcome = std::move(found->second.outcome);
        drop(found);
        if (handler) handler(outcome);
    }
}
