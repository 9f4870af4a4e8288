#pragma once

#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A web server of the test's own on this machine. Its files, and its faults, can be changed at any time.
class TableHost {
public:
    enum class Fault {
        None,
        CutShort,   // names the whole length, but hangs up half-way
        HalfFile,   // hands out half of the file as if it were all of it
        StallOnce,  // stops to send half-way, the first time
        NoSize,     // never answers when asked for the size
        Trickle,    // sends a little every half second, for seven seconds
        Silent,     // takes every request and never answers
        Off,        // hangs up on every request
    };

    TableHost();
    ~TableHost();
    TableHost(const TableHost&) = delete;

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }
    void SetFile(const std::string& path, std::string content);
    void SetFault(const std::string& path, Fault fault);
    int TakeDownloads();  // GET requests since the last call

private:
    struct Reply {
        bool isKnown;
        std::string content;
        Fault fault;
    };

    void Run();
    Reply ReplyTo(const std::string& method, const std::string& path);
    void Answer(int connection);

    int listener = -1;
    int port = 0;
    std::mutex mutex;
    std::map<std::string, std::string> files;
    std::map<std::string, Fault> faults;
    int downloads = 0;
    std::thread thread;
    std::vector<std::thread> answers;
};
