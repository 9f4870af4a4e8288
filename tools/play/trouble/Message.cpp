#include "Message.h"

#include <new>

Message::Message() : file(std::tmpfile()) {
    if (!file) throw std::bad_alloc();
}

void Message::Write(const std::string& text) {
    std::fwrite(text.data(), 1, text.size(), file);
    std::fflush(file);
}

std::string Message::Read() {
    std::string text;
    std::rewind(file);
    for (int letter; (letter = std::fgetc(file)) != EOF;) text += static_cast<char>(letter);
    return text;
}
