/*
 * Keeps an entry only if it has the shape of a mail address.
 */
#include "account/login/InputText_email.h"

#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void InputText_email::ValueChanged_ing(const std::string& typed) {
    GetNode().Get<engine::Text>("Placeholder").SetText(typed);
}

void InputText_email::ValueChanged_complete(const std::string& typed) {
    // Init drops an address accepted earlier, too.
    if (!IsValidEmail(typed)) return Init();
    strInput = typed;
}

bool InputText_email::IsValidEmail(std::string_view address) {
    constexpr size_t none = std::string_view::npos;
    const size_t at = address.find('@');
    if (at == 0 || at == none || at != address.rfind('@')) return false;
    const size_t dot = address.find('.', at + 2);
    return dot != none && dot + 1 < address.size() && address.find_first_of(" \t\n\v\f\r") == none;
}

}  // namespace orvanthal
