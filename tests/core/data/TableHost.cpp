/*
 * Answers HTTP requests on a loopback port and spoils the answers on demand. Run accepts
 * connections on one thread and gives each its own thread, where Answer reads the head, takes a
 * copy of the file and its fault from ReplyTo, and sends it. The mutex guards files, faults and
 * the download count, and isn't held while sending.
 */
#include "data/TableHost.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <sstream>
#include <stdexcept>
#include <utility>
#include <vector>

namespace {

// Its head, which is all of it; incomplete when the other side has hung up.
std::string readRequest(int connection) {
    std::string request;
    char buffer[4096];
    while (request.find("\r\n\r\n") == std::string::npos) {
        const ssize_t got = recv(connection, buffer, sizeof buffer, 0);
        if (got <= 0) return "";
        request.append(buffer, static_cast<size_t>(got));
    }
    return request;
}

// Blocks until the peer closes or sends one more byte.
void waitForHangUp(int connection) {
    char rest;
    recv(connection, &rest, 1, 0);
}

}  // namespace

TableHost::TableHost() {
    listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    // Port 0 from the zeroed address lets the system choose, so getsockname has to read the real
    // one back.
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(listener, 16) != 0 ||
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size) != 0) {
        throw std::runtime_error("no port for the test's host");
    }
    port = ntohs(address.sin_port);
    thread = std::thread([this] { Run(); });
}

TableHost::~TableHost() {
    // Shutting the listener down makes the blocked accept fail, which ends Run. Only then has
    // answers stopped growing and can be joined; one in waitForHangUp holds this up until its
    // client hangs up.
    shutdown(listener, SHUT_RDWR);
    thread.join();
    for (std::thread& answer : answers) answer.join();
    close(listener);
}

void TableHost::SetFile(const std::string& path, std::string content) {
    const std::lock_guard lock(mutex);
    files[path] = std::move(content);
}

void TableHost::SetFault(const std::string& path, Fault fault) {
    const std::lock_guard lock(mutex);
    faults[path] = fault;
}

int TableHost::TakeDownloads() {
    const std::lock_guard lock(mutex);
    return std::exchange(downloads, 0);
}

void TableHost::Run() {
    while (true) {
        const int connection = accept(listener, nullptr, nullptr);
        if (connection < 0) return;
        answers.emplace_back([this, connection] {
            Answer(connection);
            close(connection);
        });
    }
}

TableHost::Reply TableHost::ReplyTo(const std::string& method, const std::string& path) {
    const std::lock_guard lock(mutex);
    if (method == "GET") ++downloads;
    const auto file = files.find(path);
    Reply reply{file != files.end(), file != files.end() ? file->second : "", faults[path]};
    // Only a GET uses up the stall; this reply still carries it.
    if (reply.fault == Fault::StallOnce && method == "GET") faults[path] = Fault::None;
    // Cut before Answer counts the length: a file of 10 bytes is announced and sent as 5, whereas
    // CutShort announces 10 and sends 5.
    if (reply.fault == Fault::HalfFile) reply.content.resize(reply.content.size() / 2);
    return reply;
}

void TableHost::Answer(int connection) {
    std::istringstream request(readRequest(connection));
    std::string method;
    std::string path;
    if (!(request >> method >> path)) return;
    auto [isKnown, content, fault] = ReplyTo(method, path);
    if (fault == Fault::Off) return;
    if (fault == Fault::Silent || (fault == Fault::NoSize && method == "HEAD"))
        return waitForHangUp(connection);

    const auto say = [&](const std::string& text) {
        // Without MSG_NOSIGNAL a client that has hung up could end the test process with SIGPIPE.
        send(connection, text.data(), text.size(), MSG_NOSIGNAL);
    };
    say(isKnown ? "HTTP/1.1 200 OK\r\n" : "HTTP/1.1 404 Not Found\r\n");
    say("Content-Length: " + std::to_string(content.size()) + "\r\nConnection: close\r\n\r\n");
    if (method == "HEAD") return;
    if (fault == Fault::CutShort || fault == Fault::StallOnce) content.resize(content.size() / 2);
    // Content shorter than 14 bytes runs out early, and the remaining pieces send nothing.
    for (int piece = 0; fault == Fault::Trickle && piece < 14; ++piece) {
        say(content.substr(0, 1));
        content.erase(0, 1);
        std::this_thread::sleep_for(std::chrono::milliseconds(500));
    }
    say(content);
    if (fault == Fault::StallOnce) waitForHangUp(connection);
}
