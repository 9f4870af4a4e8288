#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <thread>
#include <vector>

// A web server on this machine that has its answers ready, one for each request.
class WebServer {
public:
    struct Answer {
        std::string status = "200 OK";
        std::string body = {};
        std::string header = {};  // "Name: value\r\n"
    };
    explicit WebServer(std::vector<Answer> answers) : socket(::socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        bind(socket, reinterpret_cast<sockaddr*>(&address), sizeof address);
        listen(socket, 8);
        socklen_t size = sizeof address;
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this, answers = std::move(answers)] {
            for (const Answer& answer : answers) Give(answer);
        });
    }
    ~WebServer() {
        shutdown(socket, SHUT_RDWR);  // for answers that nobody asked for
        thread.join();
        close(socket);
    }
    WebServer(const WebServer&) = delete;

    std::string url;

private:
    void Give(const Answer& answer) const {
        const int caller = accept(socket, nullptr, nullptr);
        if (caller < 0) return;
        char request[16384];
        [[maybe_unused]] const auto asked = read(caller, request, sizeof request);
        const std::string text = "HTTP/1.1 " + answer.status + "\r\nConnection: close\r\nContent-Length: " +
                                 std::to_string(answer.body.size()) + "\r\n" + answer.header + "\r\n" +
                                 answer.body;
        [[maybe_unused]] const auto told = write(caller, text.data(), text.size());
        close(caller);
    }

    int socket;
    std::thread thread;
};
