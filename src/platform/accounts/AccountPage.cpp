#include "platform/accounts/AccountPage.h"

#include "platform/auth/IdentityProviders.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Text.h"

namespace engine {
namespace {

std::vector<IdentityProviders::Account> accountsOf(const std::string& provider) {
    std::vector<IdentityProviders::Account> accounts;
    const auto text = Files::Read(Hosted::Folder() / "server" / "accounts.json");
    if (!text) throw std::runtime_error("the identity providers lack their file accounts.json");
    for (const Json& entry : Json::parse(*text)) {
        if (entry.at("provider") != provider) continue;
        accounts.push_back({provider, entry.at("subject"), entry.at("email"), entry.at("name")});
    }
    return accounts;
}

}  // namespace

AccountPage::AccountPage(std::string provider, std::string_view templateName)
    : provider(std::move(provider)), page(templateName) {}

Task<AccountChoice> AccountPage::Choose() {
    const auto accounts = accountsOf(provider);
    Node& list = page.Window().Get("layout/list");
    for (size_t i = 0; i < accounts.size(); ++i) {
        Node& row = Templates::Make("services/account", list);
        row.Rename("account_" + std::to_string(i));
        row.Get<Text>("t_name").SetText(accounts[i].displayName);
        row.Get<Text>("t_email").SetText(accounts[i].email);
    }
    const std::string button = co_await page.Press();
    AccountChoice choice;
    if (button != "btn_fail") choice.outcome = AccountChoice::Outcome::Cancelled;
    for (size_t i = 0; i < accounts.size(); ++i) {
        if (button != "account_" + std::to_string(i)) continue;
        choice = {AccountChoice::Outcome::Chosen, IdentityProviders::Vouch(accounts[i])};
    }
    co_return choice;
}

}  // namespace engine
