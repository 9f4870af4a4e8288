/*
 * Records the review as done before it asks the store, whose prompt runs detached and opens only
 * if a ticket comes back.
 */
#include "account/prompts/review.h"

#include "platform/review/ReviewPrompt.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

engine::Task<> askInStore() {
    const auto ticket = co_await engine::ReviewPrompt::Request();
    if (ticket) co_await engine::ReviewPrompt::Launch(*ticket);
}

}  // namespace

void review::Process() {
    userData::Set_reviewComplete();
    askInStore().Detach();
}

}  // namespace orvanthal
