#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

using Words = std::vector<std::string>;

// One kind of step in a script, and what the player does for it. A step that can't be done throws, with what
// it saw instead.
struct StepKind {
    // How it is written: "number NODE is|above|below NUMBER". A word in capitals stands for any word, one in
    // brackets may be left out.
    std::string_view form;
    void (*run)(const Words& words);

    // The kind that some words are written as. Throws for words that are none, with what would be right.
    static const StepKind& Of(const Words& words);
};

// A new step is a function and a row in one of these.
std::span<const StepKind> lookingSteps();
std::span<const StepKind> touchingSteps();
std::span<const StepKind> worldSteps();
std::span<const StepKind> saveSteps();
std::span<const StepKind> veteranSteps();
std::span<const StepKind> battleSteps();
std::span<const StepKind> itemSteps();
std::span<const StepKind> accountSteps();

// A word of a step as a number; throws for any other word.
float toNumber(const std::string& word);
inline int toWhole(const std::string& word) { return static_cast<int>(toNumber(word)); }
