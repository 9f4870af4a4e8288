#include "shop/adverts/ads.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <thread>

#include "platform/audio/Audio.h"
#include "progress/RewardTest.h"

using namespace engine;

namespace {

using Adverts = RewardTest;

}  // namespace

// The device writes down what others would play. Its music is made in the background first.
TEST_F(Adverts, LeaveTheGameItsSound) {
    const TemporaryFolder folder;
    const std::string file = folder.path / "heard";
    ::setenv("SDL_AUDIODRIVER", "disk", 1);
    ::setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    Audio::Open();
    orvanthal::ads::OnAdFullScreenContentOpened();
    orvanthal::ads::OnAdFullScreenContentClosed();
    Audio::PlayMusic("open_box");

    std::ifstream heard(file);
    bool isSilent = true;
    for (int i = 0; i < 200 && isSilent; ++i) {
        GameRun::Pass(GameRun::frame);
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        heard.clear();  // there is more by now
        isSilent = std::all_of(std::istreambuf_iterator(heard), {}, [](char sample) { return sample == 0; });
    }
    EXPECT_FALSE(isSilent);
    Audio::Close();
}
