#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// The line that players type into: a nickname, a referral code, a coupon.
class Inputbox final : public engine::Component {
public:
    void Init(const std::string& type);  // "nickname", "referralcode", "coupon_code"

private:
    void ValueChanged_complete(const std::string& text);

    std::string type;
};

}  // namespace orvanthal
