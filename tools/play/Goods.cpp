#include "Goods.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <string>
#include <vector>

#include "Player.h"
#include "Sight.h"
#include "data/items/json_resource.h"
#include "platform/ui/Button.h"
#include "player/wallet/Resource.h"
#include "player/wallet/Resource_code.h"

using namespace engine;
using namespace orvanthal;

namespace {

using Amounts = std::map<std::string, int>;  // by storage code

Amounts notedGoods;
Resource::Amounts walletBefore;

// What stands on a button is the price.
std::vector<std::string> readOffer(const Node& offer) {
    std::vector<std::string> texts;
    for (const Text* text : offer.FindAllBelow<Text>()) {
        const Node* place = &text->GetNode();
        if (!place->IsActiveInScene()) continue;
        while (place != &offer && !place->Find<Button>()) place = place->Parent();
        if (place == &offer) texts.push_back(Sight::Read(*text));
    }
    return texts;
}

bool isNumber(const std::string& words) {
    const auto isLetter = [](unsigned char letter) { return std::isalpha(letter) != 0; };
    return words.find_first_of("0123456789") != std::string::npos && std::ranges::none_of(words, isLetter);
}

// "Gems: 500", "Gems" with a number of its own beside it, or "Gems" for one.
int amountAfter(const std::string& name, const std::string& words, const std::vector<std::string>& beside) {
    const std::string rest = words.substr(words.find(name) + name.size());
    if (rest.find_first_of("0123456789") != std::string::npos) return static_cast<int>(Sight::NumberIn(rest));
    const auto number = std::ranges::find_if(beside, isNumber);
    return number == beside.end() ? 1 : static_cast<int>(Sight::NumberIn(*number));
}

std::string inWords(const Amounts& amounts) {
    std::string words;
    for (const auto& [code, amount] : amounts)
        words += " " + Resource_code::Get_resource_key(code) + " " + std::to_string(amount);
    return words.empty() ? " nothing" : words;
}

Amounts grownBy() {
    Amounts grown;
    for (const std::string& code : Resource_code::Get_valuesAll()) {
        const int* before = walletBefore.Find(code);
        const int* now = Resource::cache_resource.Find(code);
        const int more = (now ? *now : 0) - (before ? *before : 0);
        if (more > 0) grown[code] = more;
    }
    return grown;
}

}  // namespace

void Goods::Note(const Node& offer) {
    if (notedGoods.empty()) walletBefore = Resource::cache_resource;
    const std::vector<std::string> texts = readOffer(offer);
    Amounts offered;
    // Each name begins with a capital, so none is a part of another.
    for (const auto& [key, id] : json_resource::ids_byKey) {
        const std::string code = Resource_code::Get_code(key);
        const std::string& name = json_resource::name(id);
        for (const std::string& words : texts) {
            if (!code.empty() && words.find(name) != std::string::npos)
                offered[code] = amountAfter(name, words, texts);
        }
    }
    Player::Expect(!offered.empty(), "it names nothing that a wallet holds");
    for (const auto& [code, amount] : offered) notedGoods[code] += amount;
}

void Goods::ExpectJustThose() {
    const Amounts grown = grownBy();
    Player::Expect(grown == notedGoods, "it brought" + inWords(grown) + " in place of" + inWords(notedGoods));
    notedGoods.clear();
}
