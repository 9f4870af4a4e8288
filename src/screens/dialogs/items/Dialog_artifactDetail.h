#pragma once

#include <string>

#include "dialogs/items/GrowingItemWindow.h"

namespace orvanthal {

// What there is to know and to do about an artifact.
class Dialog_artifactDetail {
public:
    static void Show(int uniqueId);
    static void Hide() { window.Close(); }
    static void Set_equip(int target_slotId);  // refused while another slot holds one of its kind

private:
    static void SetUI();
    static std::string BonusOfLevel();

    static void Press_equip();
    static void Press_infoGradeBonus();

    static const GrowingItemWindow::Kind kind;
    static inline GrowingItemWindow window{"dialog_artifactDetail", "DIALOG_ARTIFACT_DETAIL", kind};
    static inline int selected_artifactId = -1;
};

}  // namespace orvanthal
