#include "platform/documents/FirestoreNames.h"

#include <algorithm>
#include <cctype>

#include "platform/codec/UrlText.h"

namespace engine {
namespace {

constexpr char escapeMark = '~';

std::string idOf(const std::string& name) {
    const bool isReserved = name == "." || name == ".." || name.starts_with("__");
    const bool isPlain = !isReserved && name.find('/') == std::string::npos && name.front() != escapeMark;
    return isPlain ? name : escapeMark + UrlText::Escaped(name);
}

}  // namespace

std::string FirestoreNames::Joined(const DocumentPath& path) {
    std::string joined;
    for (const std::string& step : path) joined += (joined.empty() ? "" : "/") + idOf(step);
    return joined;
}

std::string FirestoreNames::NameOf(const std::string& id) {
    return id.front() == escapeMark ? UrlText::Unescaped(std::string_view(id).substr(1)) : id;
}

std::string FirestoreNames::Field(const std::string& name) {
    const auto isPlain = [](unsigned char letter) {
        return letter < 128 && (std::isalnum(letter) || letter == '_');
    };
    const bool startsPlain = !name.empty() && !std::isdigit(static_cast<unsigned char>(name.front()));
    if (startsPlain && std::ranges::all_of(name, isPlain)) return name;
    std::string quoted = "`";
    for (const char letter : name) {
        if (letter == '`' || letter == '\\') quoted += '\\';
        quoted += letter;
    }
    return quoted + '`';
}

}  // namespace engine
