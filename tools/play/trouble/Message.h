#pragma once

#include <cstdio>
#include <string>

// A text that a process leaves to the one from which it was forked.
class Message {
public:
    Message();
    ~Message() { std::fclose(file); }
    Message(const Message&) = delete;

    void Write(const std::string& text);
    std::string Read();

private:
    std::FILE* file;
};
