#include "PlayScript.h"

#include <fstream>
#include <stdexcept>
#include <utility>

#include "app/tool/Filled.h"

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

// Repeats the steps from a place on, once for each value.
void repeat(std::vector<PlayStep>& steps, size_t first, const std::vector<std::string>& values) {
    const auto begin = steps.begin() + static_cast<std::ptrdiff_t>(first);
    const std::vector<PlayStep> block(begin, steps.end());
    steps.resize(first);
    for (const std::string& value : values) {
        for (PlayStep step : block) {
            for (std::string& word : step.words) word = orvanthal::Filled(word, {{"{}", value}});
            steps.push_back(std::move(step));
        }
    }
}

}  // namespace

std::vector<PlayStep> PlayScript::Read(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) throw std::runtime_error("can't read " + file.string());
    std::vector<PlayStep> steps;
    size_t first = 0;  // step of the block that is repeated for these values
    std::vector<std::string> values;
    std::string line;
    for (int number = 1; std::getline(in, line); ++number) {
        PlayStep step{number, line, splitWords(line)};
        if (step.words.empty()) continue;
        if (step.words[0] == "each") {
            first = steps.size();
            values.assign(step.words.begin() + 1, step.words.end());
        } else if (step.words[0] == "end") {
            repeat(steps, first, std::exchange(values, {}));
        } else {
            steps.push_back(std::move(step));
        }
    }
    if (!values.empty()) throw std::runtime_error("an \"each\" lacks its \"end\"");
    return steps;
}
