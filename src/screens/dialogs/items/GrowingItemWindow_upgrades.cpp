// The part of GrowingItemWindow that raises level and grade.

#include "app/config/config_price.h"
#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/refusals.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "data/json.h"
#include "dialogs/info/Dialog_infoMaterial.h"
#include "dialogs/items/GrowingItemWindow.h"
#include "dialogs/items/ItemSheet.h"
#include "lobby/map/Lobby_map.h"
#include "platform/animation/Animator.h"
#include "player/keys_class.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/quests/Quest.h"
#include "progress/rewards/Claim.h"
#include "shop/Dialog_buy_shopItem.h"

namespace orvanthal {
namespace {

// Grade ids count from 0, so this is the fourth grade. Items of grades 0 to 2 can't be raised for
// stones.
constexpr int firstRisingGrade = 3;

// With six grades the ids run from 0 to 5, and 5 is the last. An id beyond the end counts as last
// too.
bool isLastGrade(int grade_id) { return grade_id >= std::ssize(keys_class::grades) - 1; }

}  // namespace

std::string GrowingItemWindow::GradeHint() {
    const std::string hint =
        Filled(json::strUI(text::raiseGradeFurther), {{"{grade}", json::strUI(text::gradeEpic)}});
    return FilledWithWords(hint, {{"{name}", json::strUI(text::uniqueStones)}});
}

// Copies id, level and price into the step, so the question, the payment and the rise all use the
// same numbers even if the window changes in between.
GrowingItemWindow::Step GrowingItemWindow::NextLevel() const {
    const int level = userData::Get_levelId(kind.deck.category, selected_uniqueId);
    return {false, selected_uniqueId, level, "stone_spirit", config_price::Get_level_upgrade(level)};
}

// The price is looked up for the last grade as well, because SetUI_upgrades asks for this step
// even when it hides the button.
GrowingItemWindow::Step GrowingItemWindow::NextGrade() const {
    const int grade = userData::Get_gradeId(kind.deck.category, selected_uniqueId);
    return {true, selected_uniqueId, grade, "stone_unique", config_price::Get_grade_upgrade(grade)};
}

// The highest level depends on the current grade, which is what from holds here. Raising the grade
// can therefore make room for more levels.
int GrowingItemWindow::LevelIdMax() const { return kind.levelId_max(NextGrade().from); }

// ---- What shows

void GrowingItemWindow::WireUpgrades() {
    Label("layout/upgrades/btn_levelup/t", text::levelUp);
    Label("layout/upgrades/btn_gradeup/t", kind.gradeupTitle);
    Button("layout/upgrades/btn_levelup").OnPress([this] { Press_levelup(); });
    Button("layout/upgrades/btn_gradeup").OnPress([this] { Press_gradeup(); });
    for (const std::string& stone : keys_class::stoneTypes)
        Button("layout/resource/" + stone + "/btn").OnPress([stone] { Dialog_infoMaterial::Show(stone); });
}

// Level ids count from 0 and players see them from 1, so both numbers get one added: id 4 with a
// maximum of 9 reads 5 / 10.
void GrowingItemWindow::SetUI_level(std::string_view row, std::string bonusOfLevel) {
    const std::string level = Highlighted(NextLevel().from + 1);
    ItemSheet::ShowRow(Get(row),
                       json::strUI(text::level) + " " + level + " / " + tool::StrN(LevelIdMax() + 1),
                       "t_desc", std::move(bonusOfLevel));
}

// A step that has reached its end loses its button and shows a message in its place. SetUI_step
// still runs for both, because it also fills in the stone counters, which are shown apart from the
// buttons.
void GrowingItemWindow::SetUI_upgrades() {
    const bool offersLevel = NextLevel().from < LevelIdMax();
    const bool offersGrade = !isLastGrade(NextGrade().from);
    Get("layout/upgrades/btn_levelup").SetActive(offersLevel);
    Get("layout/upgrades/btn_gradeup").SetActive(offersGrade);
    Text("layout/upgrades/t_lastLevel").SetText(offersLevel ? "" : refusals::AtMaximum(text::level));
    Text("layout/upgrades/t_lastGrade").SetText(offersGrade ? "" : refusals::AtMaximum(text::gradeFilter));
    SetUI_step("layout/upgrades/btn_levelup", NextLevel()).Detach();
    SetUI_step("layout/upgrades/btn_gradeup", NextGrade()).Detach();
}

// The button of a step, and the counter of its stones.
engine::Task<> GrowingItemWindow::SetUI_step(std::string button, Step step) {
    // Only grade steps can be barred outright, for being too low or already last. That is known at
    // once, so the button is greyed before the wait for the stone count.
    const bool isBarred = step.isGrade && (step.from < firstRisingGrade || isLastGrade(step.from));
    Text(button + "/t_price").SetText(tool::StrN(step.price));
    if (isBarred) Get(button + "/dis").SetActive(true);

    // Taken before the wait and tested after it, so a late answer isn't written into a window that
    // was closed meanwhile.
    const auto opening = Opening();
    const int owned = co_await Resource::getValue(step.stone);
    if (!opening) co_return;
    Text("layout/resource/" + step.stone + "/t_value").SetText(tool::StrN(owned));
    // Owning exactly the price is enough: 20 stones pay for a step of 20, and 19 grey the button.
    Get(button + "/dis").SetActive(isBarred || owned < step.price);
}

// A grade is named by its id, while a level is shown one higher than its id. Going up from level
// id 4 reaches id 5, and the text says 6.
void GrowingItemWindow::Celebrate(const Step& step) const {
    const int reached = step.from + 1;
    Text("layout/info/cheer/t")
        .SetText(step.isGrade
                     ? tool::GetGradeName(reached)
                     : Filled(json::strUI(text::levelReached), {{"{level}", tool::StrN(reached + 1)}}));
    Get("layout/info").Get<engine::Animator>().Play(step.isGrade ? "gradeup" : "levelup", true);
    Sound::Playsfx(step.isGrade ? "reward" : "upgrade");
}

// ---- The question, and the payment

void GrowingItemWindow::Press_levelup() { Offer(NextLevel()).Detach(); }

// The last grade is tested first so that it gets its own message. Only a grade from
// firstRisingGrade up to the one before the last leads to an offer.
void GrowingItemWindow::Press_gradeup() {
    const Step step = NextGrade();
    if (isLastGrade(step.from)) {
        Toast::Show(refusals::AtMaximum(text::gradeFilter), "negative");
    } else if (step.from < firstRisingGrade) {
        Toast::Show(
            Filled(json::strUI(text::onlyFromGrade), {{"{grade}", tool::GetGradeName(firstRisingGrade)}}),
            "negative");
    } else {
        Offer(step).Detach();
    }
}

// Checks the stones and then puts the question to the player. It doesn't wait for the answer: it
// ends once the question is up and so gives isBusy back, which Process has to take when the player
// agrees.
engine::Task<> GrowingItemWindow::Offer(Step step) {
    const OneAtATime run{isBusy};
    if (!run) co_return;
    const auto opening = Opening();
    Waiting::Show_trans();
    const bool isEnough = co_await Resource::IsEnough(step.stone, step.price);
    // Hidden before the test of the opening, so the waiting cover goes away even if the window was
    // closed during the check.
    Waiting::Hide();
    if (!opening) co_return;

    if (!isEnough) {
        Toast::Show(refusals::NotEnough(step.isGrade ? text::uniqueStones : text::spiritStones), "negative");
        co_return;
    }
    Dialog_buy_shopItem::Show_custom(json::strUI(step.isGrade ? kind.gradeupTitle : kind.levelupTitle),
                                     step.isGrade ? json::strUI(text::shallWeGoOn) : kind.levelupQuestion(),
                                     step.stone, step.price, [this, step] { Process(step).Detach(); });
}

// Pays for the step and raises the item in one Claim, then redraws. The source joins both parts,
// as in "tower_levelup". The rise names the value to reach, from plus one, and not an amount to
// add.
engine::Task<> GrowingItemWindow::Process(Step step) {
    const OneAtATime run{isBusy};
    if (!run) co_return;
    const auto opening = Opening();
    Claim claim{std::string(kind.source) + (step.isGrade ? "_gradeup" : "_levelup"), {}};
    claim.price = Payment::Price(step.stone, step.price);
    claim.rise = {std::string(kind.deck.category), step.uniqueId, step.isGrade ? "grade_id" : "level_id",
                  step.from + 1};
    claim.mark = [this, step] {
        // A level step is reported for every kind of item, while gradeupCountsForQuests decides
        // only about grade steps.
        if (!step.isGrade) Quest::Check_towerUpgrade_level();
        if (step.isGrade && kind.gradeupCountsForQuests) Quest::Check_towerUpgrade_grade();
        return true;
    };
    const bool isRaised = co_await Claim::Run(claim);
    if (!isRaised) co_return;

    // The map and the tab lie outside this window, so they are redrawn even if it was closed
    // during the payment. The window itself is refreshed and the cheer played only if it is still
    // open.
    Lobby_map::SetUI();
    kind.deck.RedrawTab();
    if (!opening) co_return;
    kind.SetUI();
    Celebrate(step);
}

}  // namespace orvanthal
