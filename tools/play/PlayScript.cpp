#include "PlayScript.h"

#include <fstream>
#include <stdexcept>

namespace {

std::vector<std::string> splitWords(const std::string& line) {
    std::vector<std::string> words;
    bool isQuoted = false;
    bool isInWord = false;
    for (const char letter : line) {
        if (letter == '"') {
            isQuoted = !isQuoted;
            if (isQuoted) words.emplace_back();
            isInWord = isQuoted;
        } else if (isQuoted) {
            words.back() += letter;
        } else if (letter == '#') {
            break;
        } else if (letter == ' ' || letter == '\t') {
            isInWord = false;
        } else {
            if (!isInWord) words.emplace_back();
            isInWord = true;
            words.back() += letter;
        }
    }
    if (isQuoted) throw std::runtime_error("a quote is not closed: " + line);
    return words;
}

}  // namespace

std::vector<PlayStep> PlayScript::Read(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) throw std::runtime_error("can't read " + file.string());
    std::vector<PlayStep> steps;
    std::string line;
    for (int number = 1; std::getline(in, line); ++number) {
        PlayStep step{number, line, splitWords(line)};
        if (!step.words.empty()) steps.push_back(std::move(step));
    }
    return steps;
}
