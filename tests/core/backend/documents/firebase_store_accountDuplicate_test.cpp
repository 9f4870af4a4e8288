#include "backend/documents/firebase_store_accountDuplicate.h"

#include "backend/CloudTest.h"
#include "platform/device/Device.h"

namespace orvanthal {

using Session = firebase_store_accountDuplicate;
class SessionGuard : public CloudTest {};

TEST_F(SessionGuard, LeavesGuestsAlone) {
    states::Set_signInStatus(SignInStatus::SignedInGuest);
    EXPECT_EQ(Ask(Session::RegisterDuplicateLoginListener()), AccountDuplicateStatus::NotSignedIn);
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
    const Case cases[] = {{"nobody's", {{"timestamp", 5}}, 0, true},
                          {"this device's", {{"device_id", engine::Device::UniqueId()}}, 0, true},
                          {"another device's", {{"device_id", "another phone"}}, 0, false},
                          {"a server in trouble", {}, 1, false}};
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
    Frames(20);
    EXPECT_TRUE(firebase::isSigned()) << "the first word is its own";
    Write("session", {{"device_id", "another phone"}});
    Frames(20);
    EXPECT_FALSE(firebase::isSigned());
    EXPECT_EQ(states::signInStatus(), SignInStatus::Unsigned);
    EXPECT_EQ(states::gameDataStatus(), GameDataStatus::NotLoaded);
}

}  // namespace orvanthal
