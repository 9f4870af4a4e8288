#pragma once

#include <string>

#include "data/texts/text.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// What the two fields of a sign-in by e-mail have in common. The game offers no such sign-in yet.
class InputText_credential : public engine::Component {
public:
    void Pre();   // once, before it is typed into
    void Init();  // empties it

    virtual void ValueChanged_ing(const std::string& typed) = 0;
    virtual void ValueChanged_complete(const std::string& typed) = 0;

    std::string strInput;  // the entry that was accepted

protected:
    InputText_credential(TextId hintId, bool isHidden) : hint(hintId), isSecret(isHidden) {}

private:
    TextId hint;
    bool isSecret;

public:
    // --- Nothing in the game calls these. ---
    void SetBlock(bool isBlock);
};

}  // namespace orvanthal
