#include "platform/http/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <atomic>
#include <cctype>

#include "platform/device/Network.h"
#include "platform/tasks/Task.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"

namespace engine {

struct HttpRequest::State {
    std::string method;
    std::string address;
    std::string body;
    Http::Headers headers;

    std::atomic<size_t> received = 0;
    std::atomic<bool> isCancelled = false;
    HttpResponse response;  // the worker's until it has answered
    bool isDone = false;
    std::coroutine_handle<> waiter;
};

namespace {

using State = HttpRequest::State;

size_t takeBody(char* data, size_t size, size_t count, void* target) {
    State& state = *static_cast<State*>(target);
    state.response.body.append(data, size * count);
    state.received = state.response.body.size();
    return size * count;
}

size_t takeHeader(char* data, size_t size, size_t count, void* target) {
    const std::string_view line(data, size * count);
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
    return state.isCancelled || !Network::IsReachable();
}

void setOptions(CURL* curl, State& state, curl_slist* headers) {
    curl_easy_setopt(curl, CURLOPT_URL, state.address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https,file");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 10L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, 15L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, takeBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &state);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, takeHeader);
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, &state);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, watchProgress);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &state);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    if (state.method == "HEAD") curl_easy_setopt(curl, CURLOPT_NOBODY, 1L);
    if (state.method == "POST") {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(state.body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, state.body.c_str());
    }
}

void takeOutcome(CURL* curl, CURLcode result, State& state) {
    HttpResponse& response = state.response;
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    response.status = static_cast<int>(status);
    if (state.isCancelled) {
        response.outcome = HttpResponse::Outcome::Cancelled;
        response.error = "cancelled";
    } else if (result != CURLE_OK) {
        response.outcome = HttpResponse::Outcome::ConnectionError;
        response.error = curl_easy_strerror(result);
    } else if (status >= 400) {
        response.outcome = HttpResponse::Outcome::HttpError;
        response.error = "the server answered " + std::to_string(status);
    } else {
        response.outcome = HttpResponse::Outcome::Success;
    }
}

void perform(State& state) {
    if (!Network::IsReachable()) {
        state.response.error = "no connection";
        return;
    }
    CURL* curl = curl_easy_init();
    curl_slist* headers = nullptr;
    for (const auto& [name, value] : state.headers) {
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    }
    setOptions(curl, state, headers);
    takeOutcome(curl, curl_easy_perform(curl), state);
    curl_slist_free_all(headers);
    curl_easy_cleanup(curl);
}

// Several downloads run side by side; more wait their turn.
WorkQueue& connections() {
    static WorkQueue queue(6);
    return queue;
}

Task<> run(std::shared_ptr<State> state) {
    if (Network::Delay() > 0) co_await WaitRealSeconds(Network::Delay());
    const auto request = [state] { perform(*state); };
    co_await connections().Run(request);
    state->isDone = true;
    if (state->waiter) state->waiter.resume();
}

}  // namespace

size_t HttpRequest::BytesSoFar() const { return state->received; }
void HttpRequest::Cancel() { state->isCancelled = true; }
bool HttpRequest::await_ready() const noexcept { return state->isDone; }
void HttpRequest::await_suspend(std::coroutine_handle<> task) noexcept { state->waiter = task; }
HttpResponse HttpRequest::await_resume() { return std::move(state->response); }

HttpRequest Http::Get(std::string address, Headers headers) {
    return Begin("GET", std::move(address), {}, std::move(headers));
}

HttpRequest Http::Head(std::string address, Headers headers) {
    return Begin("HEAD", std::move(address), {}, std::move(headers));
}

HttpRequest Http::Post(std::string address, std::string body, Headers headers) {
    return Begin("POST", std::move(address), std::move(body), std::move(headers));
}

HttpRequest Http::Begin(std::string method, std::string address, std::string body, Headers headers) {
    HttpRequest request;
    request.state = std::make_shared<HttpRequest::State>();
    request.state->method = std::move(method);
    request.state->address = std::move(address);
    request.state->body = std::move(body);
    request.state->headers = std::move(headers);
    run(request.state).Detach();
    return request;
}

}  // namespace engine
