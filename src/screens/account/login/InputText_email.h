#pragma once

#include <string>
#include <string_view>

#include "account/login/InputText_credential.h"

namespace orvanthal {

// A field for a mail address. What doesn't look like one is cleared when the typing ends.
class InputText_email final : public InputText_credential {
public:
    InputText_email() : InputText_credential(text::email, false) {}

    void ValueChanged_ing(const std::string& typed) override;
    void ValueChanged_complete(const std::string& typed) override;

    // One "@", no blanks, and a dot behind the "@"; something before, between and after them.
    static bool IsValidEmail(std::string_view address);
};

}  // namespace orvanthal
