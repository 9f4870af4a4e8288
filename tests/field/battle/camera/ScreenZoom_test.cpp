/*
 * Checks the battle camera against the real maps, screens and HUD: what it shows at the start, how
 * far it may go, and how it answers fingers, explosions and things out of sight. Touches are fed
 * in as raw input and pass through the same routing as a player's, while Look places the camera
 * directly. Places are converted between world and pixels with the current camera, so the view has
 * to be set before a position is converted.
 */
#include "battle/camera/ScreenZoom.h"

#include "account/settings/Setting.h"
#include "app/config/config_limit.h"
#include "app/tool/tool.h"
#include "battle/BattleTest.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/Battle_deck_item_grabbed.h"
#include "battle/hud/HudCover.h"
#include "battle/map/Map.h"
#include "battle/map/Minimap.h"
#include "battle/units/Unit_overlap_checker.h"
#include "data/battle/json_wave.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/Sprite.h"
#include "platform/physics/Collider.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"

namespace orvanthal {
namespace {

using engine::Input;
using engine::Vec2;

class BattleCamera : public BattleTest {
protected:
    // Time passes after each phase, so the game sees down, move and up one after the other. Only
    // finger 0 is used, so a finger 1 that is already down turns the swipe into a pinch.
    static void Swipe(Vec2 from, Vec2 to) {
        Input::FeedTouch(0, Input::Phase::Down, from);
        GameRun::Pass(0.05f);
        Input::FeedTouch(0, Input::Phase::Moved, to);
        GameRun::Pass(0.05f);
        Input::FeedTouch(0, Input::Phase::Up, to);
        GameRun::Pass(0.05f);
    }
    static void Look(Vec2 point) {
        v::trCam().SetPosition(point);
        // Brings the view back within its limits, so near the edge of the map the point asked for
        // need not end up in the middle.
        Battle::screenZoom->LimitCameraView();
    }
    // On a map that is larger than the view.
    static void BeginInTheMiddle() {
        BeginWithoutCards("infinite");
        GameRun::Pass(1);
        v::cam().SetSize(config_limit::defaultCameraSize);
        Look({0, 0});
    }
    static engine::Rect PixelsOf(const char* hudPart) {
        return engine::ScreenRoot::PixelsOf(v::trHud_ingame().Get(hudPart));
    }
    // From slim to wide: heights of about 2.2, 1.8 and 1.3 times the width.
    static constexpr Vec2 screens[] = {{1080, 2400}, {1080, 1920}, {1536, 2048}};
    static void Show(Vec2 screen) {
        engine::Display::SetSize(static_cast<int>(screen.x), static_cast<int>(screen.y));
        // The HUD is fitted to the new size by this call, so it must follow the change of display.
        Setting::SetUI_resolution();
        GameRun::Pass(0.05f);
    }
    static auto StageOfEachMap() {
        std::map<std::pair<std::string, int>, int> stageOfMap;
        for (const auto& [type, stages] : json_wave::data) {
            // insert keeps an entry that is already there, so a map shared by several stages is
            // represented by the first of them.
            for (const auto& [id, stage] : stages) stageOfMap.insert({{type, stage.map_id}, id});
        }
        return stageOfMap;
    }
    static void ExpectWithin(const engine::Rect& pixels, const engine::Sprite& picture) {
        constexpr Vec2 edge{12, 12};  // its outermost tips may be covered
        const engine::Rect bounds = picture.Bounds();
        EXPECT_TRUE(pixels.Contains(tool::Pos_worldToScreen(bounds.min) + edge) &&
                    pixels.Contains(tool::Pos_worldToScreen(bounds.max) - edge))
            << picture.GetNode().Path();
    }
    // The corner cells of each piece of lawn: where they are in reach, so are those between them. From afar
    // the buttons may cover one, so the player comes closer.
    static void ExpectLawnInReach() {
        v::cam().SetSize(config_limit::defaultCameraSize);
        for (engine::Node* ground : Map::objMap->Get("nav/col_nav").Children()) {
            if (ground->Name() != "cell") continue;
            const engine::Rect lawn = ground->Find<engine::Collider>()->Bounds();
            // Half a cell of 10 in from each side, which is the middle of the corner cell.
            for (const float x : {lawn.min.x + 5, lawn.max.x - 5}) {
                for (const float y : {lawn.min.y + 5, lawn.max.y - 5}) {
                    Look({x, y});
                    const Vec2 pixels = tool::Pos_worldToScreen({x, y});
                    // Being in view isn't enough: nothing of the HUD may lie on top, or it would
                    // take the touch.
                    EXPECT_TRUE(v::cam().View().Contains({x, y}) && !engine::TouchRouter::TopmostAt(pixels))
                        << x << " " << y;
                }
            }
        }
    }
    // Each cell lets a tower stand with its lower row on it, and the finger below that one isn't on the panel
    // that cancels.
    static void ExpectLawnTakesTowers() {
        constexpr float cell = 10;
        for (engine::Node* ground : Map::objMap->Get("nav/col_nav").Children()) {
            if (ground->Name() != "cell") continue;
            const engine::Rect lawn = ground->Find<engine::Collider>()->Bounds();
            // Goes through the cell centres: a lawn starting at -20 gives -15, -5 and so on.
            // Rounding keeps small errors in the bounds from shifting the whole grid.
            for (float x = std::round(lawn.min.x) + cell / 2; x < lawn.max.x; x += cell) {
                for (float y = std::round(lawn.min.y) + cell / 2; y < lawn.max.y; y += cell) {
                    // The tower is two cells high and its lower row is on y, so its centre is half
                    // a cell above. The finger holds it offset_hand below that centre.
                    const float finger = y + cell / 2 - Battle_deck_item_grabbed::offset_hand;
                    EXPECT_TRUE(Unit_overlap_checker::IsFreeCell({x, y}) &&
                                finger >= Battle_deck::y_cancelLine())
                        << x << " " << y;
                }
            }
        }
    }
};

TEST_F(BattleCamera, EveryMapFitsEveryScreenAndItsOwnMinimap) {
    // Both optional buttons are shown, so that the HUD covers as much as it can.
    userData::Set_isHomeBtn(true);
    userData::Set_isGridBtn(true);
    for (const auto& [map, stage_id] : StageOfEachMap()) {
        BeginWithoutCards(map.first, stage_id);
        for (const Vec2 screen : screens) {
            SCOPED_TRACE(map.first + " " + std::to_string(map.second) + " at " + std::to_string(screen.y));
            // Here the screen changes in the middle of a battle; the next test sets it before the
            // battle begins.
            Show(screen);
            ExpectLawnInReach();
        }
        // The base on the minimap must lie at the same share of the height as the life tower on
        // the map: at 90 of 300, both give 0.3.
        const float shareOnMap = Map::objLifetower->WorldPosition().y / Map::field().Height();
        EXPECT_NEAR(Minimap::tr().Get("base").AnchoredPosition().y / Minimap::tr().Size().y, shareOnMap,
                    0.001f);
        Battle::Process_giveup();
    }
}

TEST_F(BattleCamera, ABattleBeginsWithGatesAndLifeTowerBetweenTopBarsAndHandAndAllLawnInReach) {
    for (const Vec2 screen : screens) {
        Show(screen);
        for (const auto& [map, stage_id] : StageOfEachMap()) {
            SCOPED_TRACE(map.first + " " + std::to_string(map.second) + " at " + std::to_string(screen.y));
            BeginWithoutCards(map.first, stage_id);
            GameRun::Pass(2);
            // The strip between the upper edge of the hand and the lower edge of the tower points,
            // across the full width.
            const engine::Rect free{{0, PixelsOf("bottom/deck").max.y},
                                    {screen.x, PixelsOf("top/towerPoint").min.y}};
            for (const auto& gate : Map::spawnPoints)
                ExpectWithin(free, gate->Get<engine::Sprite>("sprite/arch"));
            ExpectWithin(free, *Map::objMap->Get("pos_base").FindAllBelow<engine::Sprite>().front());
            ExpectLawnTakesTowers();
            Battle::Process_giveup();
        }
    }
}

TEST_F(BattleCamera, AFocusBeyondTheMapArrivesAtItsEdgeWhileTheGameStands) {
    // Begun with its choice of cards still open, so the game stands and the camera has to move
    // without the game's clock.
    Begin("infinite");
    v::cam().SetSize(config_limit::defaultCameraSize);
    int arrivals = 0;
    Battle::screenZoom->FocusToBack(5000, 5000, [&] { ++arrivals; });
    GameRun::Pass(3);
    EXPECT_EQ(arrivals, 1);
    // The view may go beyond the map by the part that the top bars cover, so the corner of the
    // field is compared with the point just below them.
    const Vec2 belowTopBars = tool::Pos_viewportToWorld({1, 1 - HudCover::above});
    EXPECT_NEAR(belowTopBars.Distance(Map::field().max), 0, 0.01f);
}

TEST_F(BattleCamera, TheMapFollowsAFingerUnlessItCameDownOnTheHud) {
    BeginInTheMiddle();
    Swipe(PixelsOf("top/towerPoint").Center(), {540, 900});
    EXPECT_EQ(v::pos_cam_current(), Vec2{});

    // A press that opens a window must not leave the camera locked.
    Swipe(PixelsOf("top/btn_setting").Center(), PixelsOf("top/btn_setting").Center());
    ASSERT_TRUE(Setting::isShow());
    Setting::Hide();
    // The spot of the map under the finger has to stay under it while it moves.
    const Vec2 held = tool::Pos_screenToWorld({540, 900});
    Swipe({540, 900}, {600, 1100});
    EXPECT_NEAR(tool::Pos_screenToWorld({600, 1100}).Distance(held), 0, 0.01f);
}

TEST_F(BattleCamera, PinchAndTapMeasureTheSameOnASmallerDisplay) {
    // Half of 1080 by 1920 in each direction, so a pixel here counts as two there.
    engine::Display::SetSize(540, 960);
    BeginInTheMiddle();
    const Unit& wall = Build(10, {0, 0});
    const Vec2 onWall = tool::Pos_worldToScreen({0, 0});
    // A move of 6 pixels is already a drag and selects nothing, while 4 pixels are still a tap.
    Swipe(onWall, onWall + Vec2{6, 0});
    EXPECT_FALSE(Units::isSelectedUnit());
    Swipe(onWall, onWall + Vec2{4, 0});
    EXPECT_TRUE(Units::IsSelected(wall.uniqueId_battle));

    // This finger stays down for both swipes. The first widens the gap from 100 to 150 pixels and
    // ends at size 100; the second widens it from 100 to 400 and brings the size to 90.
    Input::FeedTouch(1, Input::Phase::Down, {100, 500});
    Swipe({200, 500}, {250, 500});
    EXPECT_FLOAT_EQ(v::cam().Size(), 100);
    Swipe({200, 500}, {500, 500});
    EXPECT_FLOAT_EQ(v::cam().Size(), 90);
}

TEST_F(BattleCamera, AnExplosionShakesThePictureUnlessThePlayerDoesNotWantThat) {
    constexpr int powderKeg = 13;
    BeginInTheMiddle();
    LendEveryTower();
    for (const bool isWanted : {true, false}) {
        userData::Set_is_camera_shake(isWanted);
        Unit& keg = Build(powderKeg, {0, 0});
        GameRun::Pass(0.1f);
        const Vec2 calm = v::trCam().WorldPosition();
        keg.TakeDamage(100000);
        float farthest = 0;
        // A shake swings back and forth and may be at rest in any single frame, so the largest
        // distance over 60 frames is taken. With shaking switched off it must be exactly zero.
        for (int i = 0; i < 60; ++i) {
            GameRun::Pass(GameRun::frame);
            farthest = std::max(farthest, calm.Distance(v::trCam().WorldPosition()));
        }
        EXPECT_EQ(farthest > 0, isWanted);
    }
}

TEST_F(BattleCamera, AnArrowAtTheEdgePointsToWhatIsOutOfSight) {
    BeginInTheMiddle();
    const engine::Node& arrow = v::trLayout_fx().Get("indicator_lifetower");
    // Each direction has length 1, as 0.6 and 0.8 give 0.36 + 0.64, so it can be compared with the
    // arrow's own.
    for (const Vec2 direction : {Vec2{0, 1}, Vec2{-1, 0}, Vec2{0.6f, -0.8f}}) {
        Map::objLifetower->SetWorldPosition(direction * 300);
        GameRun::Pass(0.05f);
        EXPECT_TRUE(arrow.IsActive());
        EXPECT_NEAR(arrow.Up().Distance(direction), 0, 0.001f);
        const Vec2 share = engine::ScreenRoot::Above(arrow)->ToPixels(arrow.WorldPosition()) *
                           Vec2{1 / 1080.0f, 1 / 1920.0f};
        // Distance to the nearest side of the frame the arrow runs along, in shares of the screen:
        // 0.05 in from left and right, 0.19 from the bottom, 0.12 from the top. Between 0 and 0.01
        // means inside the frame and close to one of its sides.
        const float toEdge = std::min({share.x - 0.05f, 0.95f - share.x, share.y - 0.19f, 0.88f - share.y});
        EXPECT_NEAR(toEdge, 0.005f, 0.005f);
    }
    // In the middle of the view the life tower is in sight, so the arrow has to go.
    Map::objLifetower->SetWorldPosition({0, 0});
    GameRun::Pass(0.05f);
    EXPECT_FALSE(arrow.IsActive());
}

}  // namespace
}  // namespace orvanthal
