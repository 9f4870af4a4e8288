#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <thread>
#include <vector>

// A web server on this machine that answers as a test wants.
class WebServer {
public:
    struct Answer {
        std::string status = "200 OK";
        std::string body = {};
        std::string header = {};  // "Name: value\r\n"

        std::string Text() const {
            return "HTTP/1.1 " + status +
                   "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" +
                   header + "\r\n" + body;
        }
    };
    // Gives the whole answer to a request, whose number counts from 0. An empty one breaks the line.
    using Answering = std::function<std::string(size_t number, const std::string& request)>;

    // Has an answer ready for each of the first requests. After them it is silent, unless it is told how to
    // go on. Port 0 is any that is free.
    explicit WebServer(std::vector<Answer> answers, Answering after = {}, int port = 0) {
        sockaddr_in address = Address(port);
        socklen_t size = sizeof address;
        bind(door, reinterpret_cast<sockaddr*>(&address), size);
        listen(door, 8);
        getsockname(door, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this, answers = std::move(answers), after = std::move(after)] {
            for (size_t number = 0; number < answers.size() || after; ++number) {
                const int caller = accept(door, nullptr, nullptr);
                if (caller < 0) return;
                const std::string request = Receive(caller);
                Send(caller, number < answers.size() ? answers[number].Text() : after(number, request));
                close(caller);
            }
        });
    }
    ~WebServer() {
        shutdown(door, SHUT_RDWR);
        thread.join();
        close(door);
    }
    WebServer(const WebServer&) = delete;

    static int PortOf(const std::string& url) { return std::stoi(url.substr(url.rfind(':') + 1)); }

    // What another server of this machine says to a request.
    static std::string PassOn(const std::string& request, int port) {
        const sockaddr_in address = Address(port);
        const int line = socket(AF_INET, SOCK_STREAM, 0);
        std::string answer;
        if (connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0) {
            Send(line, request);
            answer = Receive(line);
        }
        close(line);
        return answer;
    }

    std::string url;

private:
    static sockaddr_in Address(int port) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(static_cast<uint16_t>(port));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        return address;
    }
    static void Send(int line, const std::string& text) {
        for (size_t sent = 0; sent < text.size();) {
            const ssize_t size = send(line, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
            if (size <= 0) return;
            sent += static_cast<size_t>(size);
        }
    }
    static std::string Receive(int line) {
        std::string message;
        char piece[16384];
        while (!IsWhole(message)) {
            const ssize_t size = recv(line, piece, sizeof piece, 0);
            if (size <= 0) break;
            message.append(piece, static_cast<size_t>(size));
        }
        return message;
    }
    static bool IsWhole(const std::string& message) {
        const size_t head = message.find("\r\n\r\n");
        if (head == std::string::npos) return false;
        const size_t length = message.find("ength: ");  // "Content-Length: ", in capitals or not
        if (length > head) return true;
        return message.size() >= head + 4 + std::stoul(message.substr(length + 7));
    }

    int door = socket(AF_INET, SOCK_STREAM, 0);
    std::thread thread;
};
