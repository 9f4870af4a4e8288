/*
 * Answers the checks from flags in configs and passes two others on to tool and the condition
 * shop. For maintenance and for the general kick, true means turned away, and both show the same
 * break-time message. Check_notice reports its flag without showing anything.
 */
#include "backend/System_checker.h"

#include "account/Dialog_system.h"
#include "app/configs.h"
#include "app/tool.h"
#include "shop/Dialog_conditionShop.h"

namespace orvanthal {
namespace {

bool turnAwayIf(bool isClosed) {
    if (isClosed) Dialog_system::Show_breaktime();
    return isClosed;
}

}  // namespace

engine::Task<bool> System_checker::Check_breaktime() { co_return turnAwayIf(configs::IS_BREAKTIME); }
engine::Task<bool> System_checker::Check_userkick() { co_return turnAwayIf(configs::IS_KICK_USERS_ALL); }
engine::Task<bool> System_checker::Check_notice() { co_return configs::IS_NOTICE; }
void System_checker::Check_internet() { tool::is_online(); }
void System_checker::Check_conditionShop() { Dialog_conditionShop::Check_condition(); }

}  // namespace orvanthal
