#pragma once

#include <filesystem>
#include <string>
#include <vector>

// A scripted game: one step a line, words separated by blanks, quotes around words with blanks in them,
// "#" begins a comment. The steps between "each A B …" and "end" are done for each word, in place of "{}".
struct PlayStep {
    int line = 0;
    std::string text;  // as it was written, for messages
    std::vector<std::string> words;
};

class PlayScript {
public:
    static std::vector<PlayStep> Read(const std::filesystem::path& file);
};
