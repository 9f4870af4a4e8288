#pragma once

#include <string>

#include "account/login/InputText_credential.h"

namespace orvanthal {

// A field for a password. It shows dots, and takes whatever is typed.
class InputText_password final : public InputText_credential {
public:
    InputText_password() : InputText_credential(text::password, true) {}

    void ValueChanged_ing(const std::string& /*typed*/) override {}  // no label may ever hold it
    void ValueChanged_complete(const std::string& typed) override { strInput = typed; }
};

}  // namespace orvanthal
