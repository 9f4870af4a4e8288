#include <gtest/gtest.h>

#include "app/GameRun.h"
#include "backend/documents/firebase_store.h"
#include "backend/documents/firebase_store_accountDuplicate.h"
#include "backend/firebase.h"
#include "platform/auth/AccountEmulator.h"
#include "platform/documents/EmulatedDocuments.h"

using namespace orvanthal;
using namespace engine;

namespace {

// The whole game with its accounts and documents at Firebase, as a published one has them.
class HostedGame : public testing::TestWithParam<std::string> {
protected:
    void SetUp() override {
        const std::string documents = EmulatedDocuments::Url();
        if (documents.empty() || !useAccountEmulator()) GTEST_SKIP() << "this needs tools/emulators";
        Settings::Replace("firebase_documents_address", documents);
        for (const char* build : {"live", "test"}) {
            Finish(studio.Commit(owner, {},
                                 {{DocumentWrite::Kind::Set, {"config", build}, {{"IS_NOTICE", true}}}}));
        }
    }

    template <class Result>
    static Result Finish(Task<Result> task) {
        while (!task.IsDone()) Loop::Step(GameRun::frame);
        return task.await_resume();
    }
    Fields Stored(const char* collection) {
        const DocumentPath path = Path(collection, firebase::uid());
        return Finish(studio.Get(owner, path)).document.fields;
    }

    EmulatedDocuments studio;
    const DocumentCaller owner{"", true};
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(, HostedGame, testing::Values("emulator"), [](const auto& is) { return is.param; });

TEST_P(HostedGame, KeepsWalletAndSavesInTheProject) {
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    const int64_t before = *Stored("resource").At("GE").As<int64_t>();
    const auto gain = Finish(firebase_store::IncreaseResource("gem", 7));
    EXPECT_EQ(gain.result, ServerResult::Success);
    EXPECT_EQ(Stored("resource").At("GE"), Value(before + 7));
    EXPECT_TRUE(run.Until([&] { return Stored("gamedata").Contains("items"); }));
}
