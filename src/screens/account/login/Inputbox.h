#pragma once

#include <string>

#include "data/texts/text.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace orvanthal {

// The line that players type into: a nickname, a referral code, a coupon.
class Inputbox final : public engine::Component {
public:
    void Init(const std::string& type);  // "nickname", "referralcode", "coupon_code"
    // Puts the player's name back, and says why: "empty", "same" or "blocked".
    void ResetNickName(const std::string& reason);
    void Put_nickname(const std::string& name);

    void onDestroy() override;

private:
    void Complain(TextId about);
    void ValueChanged_ing(const std::string& typed);
    void ValueChanged_complete(const std::string& typed);
    void Show(const std::string& entry, const std::string& hint);

    std::string type;
    engine::Ref<engine::Node> complaint;  // the toast, while it shows

public:
    // --- Nothing in the game calls these. ---
    void Reset();
    void Press_block();
    void Set_referralcode(const std::string& /*code*/) {}  // the game has no referrals
    static bool isSpecialCharacters(const std::string& name);
};

}  // namespace orvanthal
