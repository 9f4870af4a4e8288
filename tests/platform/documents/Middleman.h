#pragma once

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <thread>
#include <vector>

// A line to a web server of this machine that does as it likes with the first requests.
class Middleman {
public:
    // Gives the answer to a request; an empty one breaks the line.
    using Trick = std::function<std::string(const Middleman& line, const std::string& request)>;

    Middleman(const std::string& host, std::vector<Trick> tricks)
        : port(std::stoi(host.substr(host.find(':') + 1))), tricks(std::move(tricks)) {
        sockaddr_in address = Address(0);
        socklen_t size = sizeof address;
        EXPECT_EQ(::bind(door, reinterpret_cast<sockaddr*>(&address), size), 0);
        EXPECT_EQ(::listen(door, 16), 0);
        ::getsockname(door, reinterpret_cast<sockaddr*>(&address), &size);
        ownPort = ntohs(address.sin_port);
        thread = std::thread([this] { Serve(); });
    }
    ~Middleman() {
        ::shutdown(door, SHUT_RDWR);
        thread.join();
        ::close(door);
    }

    std::string Host() const { return "127.0.0.1:" + std::to_string(ownPort); }

    // What the server says to the request.
    std::string Ask(const std::string& request) const {
        const sockaddr_in address = Address(port);
        const int line = ::socket(AF_INET, SOCK_STREAM, 0);
        EXPECT_EQ(::connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        Send(line, request);
        std::string answer;
        while (!IsWhole(answer) && Receive(line, answer)) {
        }
        ::close(line);
        return answer;
    }

private:
    static sockaddr_in Address(int port) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(static_cast<uint16_t>(port));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        return address;
    }
    static void Send(int line, const std::string& text) {
        ::send(line, text.data(), text.size(), MSG_NOSIGNAL);
    }
    static bool Receive(int line, std::string& text) {
        char piece[4096];
        const ssize_t size = ::recv(line, piece, sizeof piece, 0);
        if (size > 0) text.append(piece, static_cast<size_t>(size));
        return size > 0;
    }
    static bool IsWhole(const std::string& message) {
        const size_t head = message.find("\r\n\r\n");
        const size_t number = message.find("ength: ");  // "Content-Length: ", in capitals or not
        if (head == std::string::npos || number == std::string::npos) return false;
        return message.size() >= head + 4 + std::stoul(message.substr(number + 7));
    }

    void Serve() {
        for (size_t number = 0;; ++number) {
            const int line = ::accept(door, nullptr, nullptr);
            if (line < 0) return;
            std::string request;
            while (!IsWhole(request) && Receive(line, request)) {
            }
            Send(line, number < tricks.size() ? tricks[number](*this, request) : Ask(request));
            ::close(line);
        }
    }

    int port, ownPort = 0;
    std::vector<Trick> tricks;
    int door = ::socket(AF_INET, SOCK_STREAM, 0);
    std::thread thread;
};
