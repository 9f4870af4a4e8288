#pragma once

#include <stdexcept>

// Something that looks wrong. The script goes on, so that one run shows all of them, and fails at its end.
class Flaw : public std::runtime_error {
    using std::runtime_error::runtime_error;
};
