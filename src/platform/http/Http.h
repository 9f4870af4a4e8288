#pragma once

#include <coroutine>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "platform/tasks/Task.h"

namespace engine {

// How a request ended.
struct HttpResponse {
    enum class Outcome { Success, ConnectionError, HttpError, Cancelled };

    Outcome outcome = Outcome::ConnectionError;
    int status = 0;
    bool isSent = false;  // as long as it isn't, no server can have got the request
    std::string body;
    std::string error;                           // for people, empty on success
    std::map<std::string, std::string> headers;  // names in lower case

    void SetStatus(int newStatus);  // with the outcome and the error that it means
    bool IsSuccess() const { return outcome == Outcome::Success; }
    std::string Header(const std::string& lowerCaseName) const {
        const auto found = headers.find(lowerCaseName);
        return found == headers.end() ? "" : found->second;
    }
};

// A request on its way: await it for the response. It can be watched and cancelled meanwhile; letting go
// of it does not end it.
class HttpRequest {
public:
    size_t BytesSoFar() const;
    void Cancel();
    bool IsDone() const { return await_ready(); }

    bool await_ready() const noexcept;
    void await_suspend(std::coroutine_handle<> task) noexcept;
    HttpResponse await_resume();

    struct State;

private:
    friend class Http;
    std::shared_ptr<State> state;
};

// Requests over HTTP and HTTPS; "file:" addresses work the same way for tables on this machine. A line
// that can't be had within 10 seconds, or is silent for 15, ends the request, and so does an answer of more
// than 32 MB; it may take as long as it likes.
class Http {
public:
    using Headers = std::map<std::string, std::string>;

    static HttpRequest Get(std::string address, Headers headers = {});
    static HttpRequest Head(std::string address, Headers headers = {});
    static HttpRequest Post(std::string address, std::string body, Headers headers = {});
    // A POST that changes nothing. Like GET and HEAD it may take a line that is still open, which saves the
    // way to the server and back twice, but may also bring it there twice.
    static HttpRequest Ask(std::string address, std::string question, Headers headers = {});

    // Waits for the request, but cancels it when nothing has arrived for so many seconds: then false. A slow
    // one may take its time.
    using Progress = std::function<void(size_t bytesSoFar)>;
    static Task<bool> WaitWhileItArrives(HttpRequest request, int secondsOfSilence, Progress onProgress = {});

private:
    static HttpRequest Begin(std::string method, std::string address, std::string body, Headers headers,
                             bool mayArriveTwice);
};

}  // namespace engine
