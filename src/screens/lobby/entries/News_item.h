#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// A row of the news, named after its id in the table. No screen has one.
class News_item final : public engine::Component {
public:
    void Init();

    int id = 0;
    std::string selectedLanguage;  // of its texts

private:
    void SetUI_fixed();
    void SetUI_dynamic();
    void SetUI_reward();
};

}  // namespace orvanthal
