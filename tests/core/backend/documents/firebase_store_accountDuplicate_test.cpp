/*
 * Tests how a signed-in game learns that another device has taken its account, and what it does
 * then. The session document holds the id of the device that plays. The game meets it in three
 * ways: by asking whether the session is still valid, by listening for changes, and by an upload
 * that runs into the other device's id. The last two end in signing out.
 */
#include "backend/documents/firebase_store_accountDuplicate.h"

#include "backend/CloudTest.h"
#include "backend/documents/firebase_store_gameData.h"
#include "platform/device/Device.h"
#include "platform/documents/EmbeddedDocuments.h"
#include "platform/hosted/Hosted.h"

namespace orvanthal {

using Session = firebase_store_accountDuplicate;
class SessionGuard : public CloudTest {};

TEST_F(SessionGuard, LeavesGuestsAlone) {
    states::Set_signInStatus(SignInStatus::SignedInGuest);
    EXPECT_EQ(Ask(Session::RegisterDuplicateLoginListener()), AccountDuplicateStatus::NotSignedIn);
    // Names another device on purpose: for a guest the session still counts as valid.
    Write("session", {{"device_id", "another phone"}});
    EXPECT_TRUE(Ask(Session::IsCurrentSessionValid()));
}

TEST_F(SessionGuard, KnowsWhoseSessionItIs) {
    struct Case {
        const char* name;
        engine::Fields session;
        int failedCalls;
        bool isOurs;
    };
    // A session without a device id counts as ours. Failed reads are repeated: after two failures
    // the third try finds the other phone, but after three the check gives up and lets the player
    // go on.
    const Case cases[] = {{"nobody's", {{"timestamp", 5}}, 0, true},
                          {"this device's", {{"device_id", engine::Device::UniqueId()}}, 0, true},
                          {"another device's", {{"device_id", "another phone"}}, 0, false},
                          {"another device's, read again", {{"device_id", "another phone"}}, 2, false},
                          {"not to be found out", {{"device_id", "another phone"}}, 3, true}};
    for (const SignInStatus status : {SignInStatus::SignedInGoogle, SignInStatus::Signed}) {
        states::Set_signInStatus(status);
        for (const Case& one : cases) {
            Write("session", one.session);
            engine::ServiceLine::FailNext("documents", one.failedCalls);
            EXPECT_EQ(Ask(Session::IsCurrentSessionValid()), one.isOurs) << one.name;
        }
    }
}

TEST_F(SessionGuard, EndsTheGameWhenAnotherDeviceTakesOver) {
    states::Set_signInStatus(SignInStatus::SignedInGoogle);
    EXPECT_EQ(Ask(Session::RegisterDuplicateLoginListener()), AccountDuplicateStatus::Listening);
    // Gives the listener time to hear of the session that registering has just written, which must
    // not sign the player out.
    Frames(20);
    EXPECT_TRUE(firebase::isSigned()) << "the first word is its own";
    Write("session", {{"device_id", "another phone"}});
    Frames(20);
    EXPECT_FALSE(firebase::isSigned());
    EXPECT_EQ(states::signInStatus(), SignInStatus::Unsigned);
    EXPECT_EQ(states::gameDataStatus(), GameDataStatus::NotLoaded);
}

// Back on line, the first device may upload before it hears of the other one.
TEST_F(SessionGuard, LetsNoUploadUndoWhatTheOtherDeviceHasSaved) {
    states::Set_signInStatus(SignInStatus::SignedInGoogle);
    Ask(Session::RegisterDuplicateLoginListener());
    Write(firebase_store_gameData::collection_name(), {{"process", "theirs"}});
    engine::EmbeddedDocuments elsewhere(engine::Hosted::DataFolder());  // tells this game nothing
    // Goes through a second store on the same folder, so the listener stays silent and the upload
    // has to find the new device id by itself.
    elsewhere.Commit({"", true}, {},
                     {{engine::DocumentWrite::Kind::Merge,
                       {"session", firebase::uid()},
                       {{"device_id", "another phone"}}}},
                     {});
    userData::SetValue("exp", 7);
    const engine::DocumentPath path{firebase_store_gameData::collection_name(), firebase::uid()};
    Ask(userData_transfer::Upload_firebase_currentData("process"));
    EXPECT_FALSE(firebase::isSigned());
    EXPECT_TRUE(states::openedWindows.Contains("dialog_notice"));
    EXPECT_EQ(Read(path).At("process"), engine::Value("theirs"));

    // Two seconds go by before the next change, so a save written after signing out would show by
    // its later time.
    const auto file = userData_transfer::LoadLocal("process").time;
    Seconds(2);
    userData::SetValue("exp", 8);
    EXPECT_EQ(userData_transfer::LoadLocal("process").time, file) << "it would pass for newer than theirs";
}

}  // namespace orvanthal
