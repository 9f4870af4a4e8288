/*
 * Tests that the window of a tower copes when that tower leaves the inventory while the window is
 * open: its button and stats go, and a message takes the place of the description.
 */
#include "dialogs/items/Dialog_unitDetail.h"

#include "account/GuestSession.h"
#include "data/json.h"
#include "platform/ui/Text.h"
#include "player/store/userData_myItems.h"

using namespace orvanthal;

namespace {

using TowerWindow = GuestSession;

}  // namespace

TEST_F(TowerWindow, SaysThatItsTowerIsGone) {
    const int tower = userData::towerUniqueIds_currentDeck().front();
    Dialog_unitDetail::Show(tower);
    EXPECT_TRUE(GameRun::Shows("dialog_unitDetail/layout/btns/btn_unequip"));
    userData_myItems::Remove(tower, "unit");
    // Draws again with the id that Show was given, which no longer belongs to any item.
    Dialog_unitDetail::SetUI();
    EXPECT_FALSE(GameRun::Shows("dialog_unitDetail/layout/btns/btn_unequip"));
    EXPECT_FALSE(GameRun::Shows("dialog_unitDetail/layout/stats"));
    EXPECT_EQ(engine::Scene::Get("dialog_unitDetail").Get<engine::Text>("layout/desc/t").GetText(),
              json::strUI(text::towerIsGone));
}
