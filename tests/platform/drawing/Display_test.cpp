#include "platform/drawing/Display.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "platform/base/Log.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Mosaic.h"
#include "platform/drawing/SortingGroup.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Fade.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"

using namespace engine;

namespace {

constexpr int width = 108;
constexpr int height = 192;

// A display of a tenth of the reference screen, so that ten units are one pixel; or so many times as large.
Node& openScreen(int density = 1) {
    Display::Open({"", width * density, height * density, false});
    Node& root = Scene::Root().AddChild("canvas");
    root.SetFrame({{0.5f, 0.5f}, {0.5f, 0.5f}, {-540, -960}, {540, 960}});
    root.Add<ScreenRoot>();
    return root;
}

// A node whose rectangle is given in pixels from the upper-left corner of the display.
Node& place(Node& parent, float x, float y, float w, float h) {
    Node& node = parent.AddChild("n" + std::to_string(parent.ChildCount()));
    const Vec2 corner{x * 10 - 540, 960 - (y + h) * 10};
    node.SetFrame({{0.5f, 0.5f}, {0.5f, 0.5f}, corner, corner + Vec2{w, h} * 10});
    return node;
}

Image& fill(Node& node, Color color, const char* picture = "kit/white") {
    Image& image = node.Add<Image>();
    image.SetPicture(picture);
    image.SetColor(color);
    return image;
}

// The colour of a pixel as text, each channel as a digit from 0 to 9.
std::string at(const PixelImage& image, int x, int y) {
    std::string text;
    for (int c = 0; c < 3; ++c) text += static_cast<char>('0' + std::lround(image.At(x, y)[c] * 9 / 255.0));
    return text;
}

constexpr Color red{1, 0, 0, 1};
constexpr Color green{0, 1, 0, 1};
constexpr Color blue{0, 0, 1, 1};

}  // namespace

TEST(Display, DrawsScreensInTreeOrder) {
    Node& root = openScreen();
    Node& window = place(root, 10, 10, 40, 40);
    fill(window, red);
    fill(place(window, 0, 0, 10, 10), green).GetNode().FillParent();
    window.Child(0).SetFrame({{0, 0}, {0.5f, 1}, {}, {}});
    fill(place(root, 60, 10, 20, 20), {1, 1, 1, 0.5f});
    fill(place(root, 60, 40, 20, 20), {4, 0.5f, 0, 1});  // brighter than white can be
    fill(place(root, 10, 60, 40, 10), blue).SetFill(0.25f);
    Node& hidden = place(root, 10, 80, 40, 10);
    fill(hidden, red);
    hidden.SetActive(false);

    const PixelImage image = Display::TakePicture();
    EXPECT_EQ(at(image, 9, 20), "000");
    EXPECT_EQ(at(image, 11, 20), "090");
    EXPECT_EQ(at(image, 31, 20), "900");
    EXPECT_EQ(at(image, 51, 20), "000");
    EXPECT_EQ(at(image, 70, 20), "555");
    EXPECT_EQ(at(image, 70, 50), "950");
    EXPECT_EQ(at(image, 19, 65), "009");
    EXPECT_EQ(at(image, 21, 65), "000");
    EXPECT_EQ(at(image, 11, 85), "000");
}

TEST(Display, FollowsWhatChangesBetweenTwoPictures) {
    Node& root = openScreen();
    const auto seen = [] { return at(Display::TakePicture(), 15, 15); };
    Node& holder = place(place(root, 10, 10, 40, 40), 0, 0, 40, 40);
    holder.FillParent();
    EXPECT_EQ(seen(), "000");
    Image& first = fill(holder, red);
    EXPECT_EQ(seen(), "900");
    Node& second = fill(place(root, 10, 10, 40, 40), blue).GetNode();
    EXPECT_EQ(seen(), "009");
    second.SetAsFirst();
    EXPECT_EQ(seen(), "900");
    holder.SetActive(false);
    EXPECT_EQ(seen(), "009");
    Node& late = fill(place(holder, 0, 0, 40, 40), green).GetNode();
    late.FillParent();
    EXPECT_EQ(seen(), "009");
    holder.SetActive(true);
    EXPECT_EQ(seen(), "090");
    late.SetActive(false);
    EXPECT_EQ(seen(), "900");
    first.Destroy();
    EXPECT_EQ(seen(), "009");
    second.Destroy();
    EXPECT_EQ(seen(), "000");
}

TEST(Display, KeepsTheCornersOfSlicedPictures) {
    Node& root = openScreen();
    // The corners of the panel are 64 units, however large it gets; they are round and clear outside.
    fill(place(root, 4, 4, 100, 60), {}, "kit/panel");
    fill(place(root, 4, 100, 100, 90), {}, "kit/panel");
    const PixelImage image = Display::TakePicture();
    for (int y = 0; y < 6; ++y) {
        for (int x = 0; x < 6; ++x) {
            EXPECT_EQ(at(image, 4 + x, 4 + y), at(image, 4 + x, 100 + y)) << x << ' ' << y;
            EXPECT_EQ(at(image, 4 + x, 63 - y), at(image, 4 + x, 189 - y)) << x << ' ' << y;
        }
    }
    EXPECT_EQ(at(image, 4, 4), "000");
    EXPECT_NE(at(image, 54, 5), "000");
}

// At these scales a side of the middle part lies half-way between two pixels.
TEST(Display, ShowsNoSeamsInSlicedPicturesThatGrow) {
    struct Moment {
        float scale;
        Vec2 place;
        Vec2 size;
    };
    Node& window = openScreen(10).AddChild("window");
    window.FillParent();
    Node& plate = window.AddChild("plate");
    fill(plate, green, "battle/hud/card_shape");  // one colour but for its round corners
    for (const Moment& moment :
         {Moment{0.70717597f, {260, 95}, {144, 149}}, Moment{0.929767013f, {-440, -645}, {157, 140}},
          Moment{0.929767013f, {260, -645}, {150, 140}}}) {
        window.SetScale(moment.scale);
        plate.SetSize(moment.size);
        plate.SetPosition(moment.place);
        const PixelImage image = Display::TakePicture();
        const Vec2 center = Vec2{540, 960} + moment.place * moment.scale;
        const int x = static_cast<int>(center.x);
        const int y = 1920 - static_cast<int>(center.y);
        for (int i = -45; i <= 45; ++i) {
            EXPECT_EQ(at(image, x + i, y), "090") << moment.scale << ' ' << i;
            EXPECT_EQ(at(image, x, y + i), "090") << moment.scale << ' ' << i;
        }
    }
}

TEST(Display, FlipsSlicedSprites) {
    openScreen();
    Scene::Root().AddChild("cam").Add<Camera>().SetSize(2);
    Sprite& sprite = Scene::Root().AddChild("s").Add<Sprite>();
    sprite.SetPicture("kit/panel");
    sprite.SetSize({2, 3});
    const PixelImage upright = Display::TakePicture();
    sprite.SetFlip(false, true);
    const PixelImage flipped = Display::TakePicture();
    EXPECT_NE(at(flipped, 54, 96), "000");
    EXPECT_NE(at(upright, 54, 29), at(upright, 54, height - 30));
    EXPECT_EQ(at(flipped, 54, 29), at(upright, 54, height - 30));
}

TEST(Display, SortsTheWorldByOrderAndGroup) {
    openScreen();
    Scene::Root().AddChild("cam").Add<Camera>().SetSize(96);  // a unit is a pixel
    const auto sprite = [](Node& parent, Vec2 position, Color color, int order) -> Sprite& {
        Node& node = parent.AddChild("s");
        node.SetPosition(position);
        Sprite& made = node.Add<Sprite>();
        made.SetPicture("kit/white");
        made.SetSize({20, 20});
        made.SetColor(color);
        made.SetOrder(order);
        return made;
    };
    Node& world = Scene::Root().AddChild("world");
    sprite(world, {0, 0}, red, 5);
    sprite(world, {0, 0}, green, 3);

    // Inside a group the orders count among themselves only.
    Node& front = world.AddChild("front");
    front.Add<SortingGroup>().SetOrder(10);
    sprite(front, {40, 0}, blue, -100);
    sprite(world, {40, 0}, red, 9);

    Node& pale = world.AddChild("pale");
    pale.Add<Fade>().SetAlpha(0);
    sprite(pale, {0, 50}, red, 0);

    const PixelImage image = Display::TakePicture();
    EXPECT_EQ(at(image, 54, 96), "900");
    EXPECT_EQ(at(image, 94, 96), "009");
    EXPECT_EQ(at(image, 54, 46), "000");
}

// The tiles never change, but what stands above them does.
TEST(Display, DrawsAMosaicLikeSpritesWhereverItIs) {
    openScreen();
    Camera& camera = Scene::Root().AddChild("cam").Add<Camera>();
    camera.SetSize(96);
    Node& tiles = Scene::Root().AddChild("tiles");
    Node& sprites = Scene::Root().AddChild("sprites");
    Mosaic& mosaic = tiles.Add<Mosaic>();
    for (const auto& [place, turn, look] : std::vector<std::array<std::string, 3>>{
             {"0 0", "0", "60 40"}, {"10 5", "90", "30 8"}, {"-20 -10", "30", "12 25"}}) {
        const std::string color = look == "60 40" ? "#FF0000" : "#40FF8080";
        mosaic.ReadPart({"tile",
                         {{"picture", "kit/arrow_left"},
                          {"pos", place},
                          {"rotation", turn},
                          {"scale", "0.5"},
                          {"size", look},
                          {"flipX", "true"},
                          {"color", color}}});
        Node& node = sprites.AddChild("s");
        node.SetPosition(Attributes("s", {{"pos", place}}).Pair("pos"));
        node.SetRotation(std::stof(turn));
        node.SetScale(0.5f);
        node.Add<Sprite>().Read(
            {"s", {{"picture", "kit/arrow_left"}, {"size", look}, {"flipX", "true"}, {"color", color}}});
    }
    const auto expectSame = [&](const char* after) {
        const auto pictureOf = [&](bool ofTiles) {
            tiles.SetActive(ofTiles);
            sprites.SetActive(!ofTiles);
            return Display::TakePicture().pixels;
        };
        const std::vector<uint8_t> picture = pictureOf(true);
        EXPECT_GT(std::ranges::count_if(picture, [](uint8_t channel) { return channel > 0; }), 100) << after;
        EXPECT_EQ(picture, pictureOf(false)) << after;
    };
    expectSame("the beginning");
    for (Node* node : {&tiles, &sprites}) node->SetPosition({15, 20});
    expectSame("a move");
    for (Node* node : {&tiles, &sprites}) node->Add<Fade>().SetAlpha(0.5f);
    expectSame("a fade");
    camera.SetSize(30);
    expectSame("a closer look");
}

TEST(Display, CameraMapsBetweenScreenAndWorld) {
    openScreen();
    Node& node = Scene::Root().AddChild("cam");
    Camera& camera = node.Add<Camera>();
    node.SetPosition({100, 50});
    camera.SetSize(96);
    EXPECT_EQ(camera.ScreenToWorld({54, 96}), (Vec2{100, 50}));
    EXPECT_EQ(camera.WorldToScreen({110, 50}), (Vec2{64, 96}));
    EXPECT_EQ(camera.View(), (Rect{{46, -46}, {154, 146}}));
    camera.SetViewport({{0, 0.5f}, {1, 1}});  // the upper half of the display
    EXPECT_EQ(camera.WorldToScreen({100, 50}), (Vec2{54, 144}));
}

TEST(Display, MissingThingsAreSeenAndLoggedOnce) {
    std::vector<std::string> messages;
    Log::SetListener([&](Log::Level, std::string_view text) { messages.emplace_back(text); });
    Node& root = openScreen();
    fill(place(root, 10, 10, 20, 20), {}, "kit/nothing");
    fill(place(root, 40, 10, 20, 20), {}, "kit/nothing");
    const PixelImage image = Display::TakePicture();
    Log::SetListener({});
    EXPECT_EQ(at(image, 20, 20), "909");
    EXPECT_EQ(messages,
              std::vector<std::string>{"picture \"kit/nothing\" is missing, asked for by canvas/n0"});
}

TEST(Display, ShrinksTextsIntoTheirRectangle) {
    Node& root = openScreen();
    Text& text = place(root, 10, 10, 20, 6).Add<Text>();
    text.Read(Attributes("text", {{"text", "Unbreakable"}, {"size", "60"}, {"shrink", "true"}}));
    EXPECT_GT(text.SizeFor(0).x, 200);
    EXPECT_TRUE(text.Fits());
    text.SetText("Unbreakable, incomprehensible and far too long for this");
    EXPECT_FALSE(text.Fits());
    text.SetText("Ok");
    EXPECT_TRUE(text.Fits());

    const PixelImage image = Display::TakePicture();
    int lit = 0;
    for (int y = 10; y < 16; ++y) {
        for (int x = 10; x < 30; ++x) lit += image.At(x, y)[0] > 128;
    }
    EXPECT_GT(lit, 5);
}

TEST(Display, BalancesLinesThatNobodyTypes) {
    Text& text = place(openScreen(), 0, 0, 100, 50).Add<Text>();
    text.Read(Attributes("text", {{"text", "word word"}, {"size", "10"}}));
    const float half = text.SizeFor(0).x;
    text.GetNode().SetSize({half * 1.9f, 50});
    text.SetText("word word word word");
    EXPECT_FLOAT_EQ(text.LinesArea().Width(), half);
    text.SetHasMarks(false);
    EXPECT_GT(text.LinesArea().Width(), half);
}
