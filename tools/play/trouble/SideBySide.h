#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

// Does many pieces of work, each in a process of its own and `processes` of them at a time, and gives back
// the text that each one made.
std::vector<std::string> SideBySide(size_t count, int processes,
                                    const std::function<std::string(size_t)>& work);
