/*
 * Tests the two text fields of the login: which strings count as a mail address, and where a typed
 * password may end up. The password has to arrive in strInput without turning up in a label.
 */
#include "account/GuestSession.h"
#include "account/login/InputText_email.h"
#include "account/login/InputText_password.h"
#include "app/tool/tool.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"

using namespace orvanthal;

TEST(MailAddresses, NeedOneAtAndADotBehindIt) {
    // The dot must follow the at sign with something on both sides of it: "a.b@c" fails as its
    // only dot comes first, "a@b." as nothing follows.
    const std::pair<const char*, bool> addresses[] = {
        {"a@b.c", true}, {"a.b@c.d.e", true}, {"", false},        {"a.b@c", false},  {"@b.c", false},
        {"a@.c", false}, {"a@b.", false},     {"a b@c.d", false}, {"a@b@c.d", false}};
    for (const auto& [address, isValid] : addresses)
        EXPECT_EQ(InputText_email::IsValidEmail(address), isValid) << address;
}

using Passwords = GuestSession;

TEST_F(Passwords, StandOnNoLabel) {
    engine::Node& box = tool::MakeScreen_dialog("kit/input", "");
    auto& field = box.Add<InputText_password>();
    field.Pre();
    box.Get<engine::InputField>().Focus();
    engine::Input::FeedText("open sesame");
    engine::Input::FeedReturn();
    run.Pass(0.2f);
    EXPECT_EQ(field.strInput, "open sesame");
    // Searching for a piece of the password also catches a label that shows it among other words.
    for (const engine::Text* label : box.FindAllBelow<engine::Text>())
        EXPECT_EQ(label->GetText().find("sesame"), std::string::npos) << label->Path();
}
