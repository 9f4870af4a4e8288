#include "platform/http/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <atomic>
#include <cctype>

#include "platform/device/Network.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/Clock.h"

namespace engine {

struct HttpRequest::State {
    std::string method;
    std::string address;
    std::string body;
    Http::Headers headers;
    bool mayArriveTwice;

    std::atomic<size_t> received = 0;
    std::atomic<bool> isCancelled = false;
    HttpResponse response;  // the worker's until it has answered
    bool isDone = false;
    std::coroutine_handle<> waiter;
};

namespace {

using State = HttpRequest::State;

constexpr size_t largestBody = 32 << 20;  // the tables have less than 1 MB

size_t takeBody(char* data, size_t size, size_t count, void* target) {
    State& state = *static_cast<State*>(target);
    if (state.response.body.size() + size * count > largestBody) return 0;  // ends the request
    state.response.body.append(data, size * count);
    state.received = state.response.body.size();
    return size * count;
}

size_t takeHeader(char* data, size_t size, size_t count, void* target) {
    const std::string_view line(data, size * count);
    // A new status line: what came before belonged to a redirect.
    if (line.starts_with("HTTP/")) static_cast<State*>(target)->response.headers.clear();
    const size_t colon = line.find(':');
    if (colon != std::string_view::npos) {
        std::string name(line.substr(0, colon));
        std::transform(name.begin(), name.end(), name.begin(),
                       [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
        std::string_view value = line.substr(colon + 1);
        while (!value.empty() && value.front() == ' ') value.remove_prefix(1);
        while (!value.empty() && (value.back() == '\r' || value.back() == '\n')) value.remove_suffix(1);
        static_cast<State*>(target)->response.headers[std::move(name)] = value;
    }
    return size * count;
}

int watchProgress(void* target, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    const State& state = *static_cast<const State*>(target);
    return state.isCancelled || WorkQueue::IsProgramEnding() || Network::IsCut();
}

void setOptions(CURL* curl, State& state, curl_slist* headers) {
    curl_easy_setopt(curl, CURLOPT_URL, state.address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https,file");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 10L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 10L);
    // Whoever ends a request doesn't wait for a name server that is silent.
    curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, 15L);
    curl_easy_setopt(curl, CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(largestBody));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, takeBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &state);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, takeHeader);
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, &state);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, watchProgress);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &state);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    // When an open line turns out to be dead, curl sends the request again over a new one.
    curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, state.mayArriveTwice ? 0L : 1L);
    if (state.method == "HEAD") curl_easy_setopt(curl, CURLOPT_NOBODY, 1L);
    if (state.method == "POST") {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(state.body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, state.body.c_str());
    }
}

void takeOutcome(CURL* curl, CURLcode result, HttpResponse& response) {
    long status = 0, sentBytes = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(curl, CURLINFO_REQUEST_SIZE, &sentBytes);
    response.isSent = sentBytes > 0;
    // Files have no status of their own: they answer as they would on a web server.
    if (result == CURLE_FILE_COULDNT_READ_FILE) return response.SetStatus(404);
    if (result == CURLE_OK) return response.SetStatus(status == 0 ? 200 : static_cast<int>(status));
    response.error = curl_easy_strerror(result == CURLE_WRITE_ERROR ? CURLE_FILESIZE_EXCEEDED : result);
}

// Each worker keeps its handle, and with it the lines that are still open.
CURL* ownHandle() {
    thread_local const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> own(curl_easy_init(),
                                                                               curl_easy_cleanup);
    return own.get();
}

void perform(State& state) {
    if (state.isCancelled || WorkQueue::IsProgramEnding()) return;
    CURL* curl = ownHandle();
    curl_slist* headers = nullptr;
    for (const auto& [name, value] : state.headers) {
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    }
    setOptions(curl, state, headers);
    takeOutcome(curl, curl_easy_perform(curl), state.response);
    curl_easy_reset(curl);
    curl_slist_free_all(headers);
}

Task<> run(std::shared_ptr<State> state) {
    static WorkQueue connections(6);  // so many run side by side; more wait their turn
    const auto request = [state] { perform(*state); };
    const auto line = co_await ServiceLine::Reach("downloads");
    if (line == ServiceLine::Result::Reached) co_await connections.Run(request);
    if (line == ServiceLine::Result::Offline) state->response.error = "no connection";
    if (line == ServiceLine::Result::Failed) state->response.SetStatus(503);
    if (state->isCancelled) {
        state->response.outcome = HttpResponse::Outcome::Cancelled;
        state->response.error = "cancelled";
    }
    state->isDone = true;
    if (state->waiter) state->waiter.resume();
}

}  // namespace

void HttpResponse::SetStatus(int newStatus) {
    status = newStatus;
    outcome = status < 400 ? Outcome::Success : Outcome::HttpError;
    error = status < 400 ? "" : "the server answered " + std::to_string(status);
}

size_t HttpRequest::BytesSoFar() const { return state->received; }
void HttpRequest::Cancel() { state->isCancelled = true; }
bool HttpRequest::await_ready() const noexcept { return state->isDone; }
void HttpRequest::await_suspend(std::coroutine_handle<> task) noexcept { state->waiter = task; }
HttpResponse HttpRequest::await_resume() { return std::move(state->response); }

HttpRequest Http::Get(std::string address, Headers headers) {
    return Begin("GET", std::move(address), {}, std::move(headers), true);
}

HttpRequest Http::Head(std::string address, Headers headers) {
    return Begin("HEAD", std::move(address), {}, std::move(headers), true);
}

HttpRequest Http::Post(std::string address, std::string body, Headers headers) {
    return Begin("POST", std::move(address), std::move(body), std::move(headers), false);
}

HttpRequest Http::Ask(std::string address, std::string question, Headers headers) {
    return Begin("POST", std::move(address), std::move(question), std::move(headers), true);
}

Task<bool> Http::WaitWhileItArrives(HttpRequest request, int secondsOfSilence, Progress onProgress) {
    size_t received = 0;
    double lastProgress = Clock::RealNow();
    while (!request.IsDone()) {
        if (request.BytesSoFar() > received) {
            received = request.BytesSoFar();
            lastProgress = Clock::RealNow();
            if (onProgress) onProgress(received);
        } else if (Clock::RealNow() - lastProgress > secondsOfSilence) {
            request.Cancel();
            co_return false;
        }
        co_await NextFrame();
    }
    co_return true;
}

HttpRequest Http::Begin(std::string method, std::string address, std::string body, Headers headers,
                        bool mayArriveTwice) {
    HttpRequest request;
    request.state = std::make_shared<HttpRequest::State>();
    request.state->method = std::move(method);
    request.state->address = std::move(address);
    request.state->body = std::move(body);
    request.state->headers = std::move(headers);
    request.state->mayArriveTwice = mayArriveTwice;
    run(request.state).Detach();
    return request;
}

}  // namespace engine
