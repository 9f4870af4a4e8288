#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace orvanthal {

// The codes of the windows on screen, in the order in which they were opened. The back key closes the last
// one.
class OpenedWindows {
public:
    // A code that is there already keeps its place.
    void Add(std::string_view code) {
        if (!Contains(code)) codes.emplace_back(code);
    }
    void Remove(std::string_view code) { std::erase(codes, code); }
    void Clear() { codes.clear(); }
    bool Contains(std::string_view code) const {
        return std::find(codes.begin(), codes.end(), code) != codes.end();
    }
    int Count() const { return static_cast<int>(codes.size()); }
    const std::string& Last() const { return codes.back(); }

private:
    std::vector<std::string> codes;
};

}  // namespace orvanthal
