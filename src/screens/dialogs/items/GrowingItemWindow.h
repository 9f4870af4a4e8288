#pragma once

#include <string>
#include <string_view>

#include "app/windows/Window.h"
#include "data/texts/text.h"
#include "dialogs/items/ItemDeck.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// What the windows of a tower and of an artifact share: both stand in a deck once of a kind, rise in level
// and grade for stones (GrowingItemWindow_upgrades.cpp), and can be dismantled.
class GrowingItemWindow : public Window {
public:
    // What sets the two apart.
    struct Kind {
        const ItemDeck& deck;
        void (*SetUI)();
        void (*Press_equip)();

        int (*levelId_max)(int grade_id);
        std::string_view source;  // "_levelup" or "_gradeup" follows it in the event log
        TextId levelupTitle;
        TextId gradeupTitle;
        std::string (*levelupQuestion)();
        bool gradeupCountsForQuests;

        TextId noun;  // "…: still in a deck"
        std::string_view dismantleCode;
        bool warnsOfDismantling;
        bool fightsOnlyInFullDeck;
    };

    constexpr GrowingItemWindow(std::string_view templateName, std::string_view windowCode,
                                const Kind& ofKind)
        : Window(templateName, windowCode), kind(ofKind) {}

    // Opens it with its buttons wired; false when it is open already.
    bool OpenFor(int uniqueId, void (*close)());
    void Set_equip(int target_slotId);

    void SetUI_btns();  // those of the deck, and the badge
    void SetUI_level(std::string_view row, std::string bonusOfLevel);
    void SetUI_upgrades();
    static std::string GradeHint();  // from which grade on, and with what, the grade can be raised

    int selected_uniqueId = -1;

private:
    // One level or one grade more, as it stood when its button was pressed.
    struct Step {
        bool isGrade;
        int uniqueId;
        int from;
        std::string stone;
        int price;
    };

    void Press_change();
    void Press_unequip();
    void Press_dismantle();
    std::string Get_refusal() const;  // to dismantle it; empty when nothing speaks against it
    engine::Task<> Process_dismantle();

    void WireUpgrades();
    engine::Task<> SetUI_step(std::string button, Step step);
    void Press_levelup();
    void Press_gradeup();
    engine::Task<> Offer(Step step);
    engine::Task<> Process(Step step);
    void Celebrate(const Step& step) const;
    Step NextLevel() const;
    Step NextGrade() const;
    int LevelIdMax() const;

    const Kind& kind;
    bool isBusy = false;  // with a price or a payment
};

}  // namespace orvanthal
