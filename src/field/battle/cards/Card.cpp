#include "battle/cards/Card.h"

#include "app/tool/Filled.h"
#include "app/tool/tool.h"

namespace orvanthal {
namespace {

int numberBeside(std::string_view word, std::string_view piece) {
    return tool::ToInt(Filled(std::string(piece), {{word, ""}}));
}

}  // namespace

Card Card::Read(std::string_view key) {
    if (key.find("upgrade") != key.npos) {
        const size_t cut = key.find('_');
        const std::string_view slot = cut == key.npos ? "" : key.substr(cut + 1);
        return Upgrade(numberBeside("tower", key.substr(0, cut)), numberBeside("upgrade", slot));
    }
    if (key.find("buff") != key.npos) return Buff(numberBeside("buff", key));
    return Tower(numberBeside("tower", key));
}

std::string Card::Key() const {
    if (kind == Kind::Buff) return "buff" + tool::StrN(id);
    const std::string tower = "tower" + tool::StrN(id);
    return kind == Kind::Upgrade ? tower + "_upgrade" + tool::StrN(slot) : tower;
}

}  // namespace orvanthal
