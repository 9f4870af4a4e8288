#pragma once

#include <filesystem>
#include <string>

#include "platform/base/Rect.h"
#include "platform/base/Vec2.h"
#include "platform/drawing/PixelImage.h"

namespace engine {

// The screen of the device: the game's window, or no window at all in tests and scripted play. In a
// window that is wider than a tablet or narrower than a phone, the game stands in the middle between bars.
class Display {
public:
    struct Options {
        std::string title;
        int width = 1080;
        int height = 1920;
        bool hasWindow = true;
    };
    // Throws when there can't be a window.
    static void Open(const Options& options);
    static void Close();

    // False while the window is minimised or on another desktop.
    static bool IsVisible();

    static Vec2 Size();          // pixels
    static Rect SafeArea();      // the part that no notch or bar covers, from the lower-left corner
    static float RefreshRate();  // pictures a second
    // The pixel at these shares of the window, both from the lower-left corner.
    static Vec2 FromWindow(Vec2 share);
    static void SetTargetFrameRate(int picturesPerSecond);
    static void SetSize(int width, int height);
    static void SetFullScreen(bool isFull);
    static void SetSleepAllowed(bool isAllowed);

    // Draws the scene as it is now and shows it; the loop calls it once a frame.
    static void Draw();
    // Draws the scene into memory or a PNG file, also without a window.
    static PixelImage TakePicture();
    static void SavePicture(const std::filesystem::path& file);
    // Draws all of it small, for nobody to look at: what can't be drawn shows in a fraction of the time.
    static void DrawUnseen();
};

}  // namespace engine
