#include "platform/accounts/AccountPage.h"

#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Text.h"

namespace engine {
namespace {

std::vector<IdentityProviders::Account> accountsOf(const std::string& provider) {
    std::vector<IdentityProviders::Account> accounts;
    for (const Json& entry : Hosted::ServerFile("accounts.json")) {
        if (entry.at("provider") != provider) continue;
        accounts.push_back({provider, entry.at("subject"), entry.at("email"), entry.at("name")});
    }
    return accounts;
}

std::string rowName(size_t index) { return "account_" + std::to_string(index); }

}  // namespace

AccountPage::AccountPage(const std::string& provider, std::string_view templateName)
    : accounts(accountsOf(provider)), page(templateName) {
    Node& list = page.Window().Get("layout/list");
    for (size_t i = 0; i < accounts.size(); ++i) {
        Node& row = Templates::Make("services/account", list);
        row.Rename(rowName(i));
        row.Get<Text>("t_name").SetText(accounts[i].displayName);
        row.Get<Text>("t_email").SetText(accounts[i].email);
    }
}

Task<AccountChoice> AccountPage::Choose(std::string hashedNonce) {
    const std::string button = co_await page.Press();
    AccountChoice choice;
    if (button != "btn_fail") choice.outcome = AccountChoice::Outcome::Cancelled;
    for (size_t i = 0; i < accounts.size(); ++i) {
        if (button != rowName(i)) continue;
        choice.outcome = AccountChoice::Outcome::Chosen;
        choice.idToken = IdentityProviders::Vouch(accounts[i], hashedNonce);
    }
    co_return choice;
}

}  // namespace engine
