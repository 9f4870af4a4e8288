#pragma once

#include <string>

#include "app/windows/Window.h"

namespace orvanthal {

// What a resource is for: a currency, a stone, a material, an element.
class Dialog_infoMaterial {
public:
    static void Show(const std::string& key);  // of the resource table
    static void Hide() { window.Close(); }

private:
    static void SetUI(const std::string& item_key);
    static void Press_close() { Hide(); }

    static inline Window window{"dialog_materialInfo", "dialog_materialInfo"};
};

}  // namespace orvanthal
