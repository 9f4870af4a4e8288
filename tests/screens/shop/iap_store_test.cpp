/*
 * Checks how purchases are reported: the price in dollars where possible, a failure as a short
 * reason.
 */
#include "shop/store/iap_store.h"

#include <gtest/gtest.h>

using orvanthal::iap_store;

TEST(StoreReports, RevenueIsInDollarsWhereTheRateIsKnown) {
    struct Case {
        double amount;
        std::string currency;
        double reported;
        const char* reportedIn;
    };
    // 14000 won at 1400 to the dollar are 10. Without a known rate the amount stays and only the
    // code is put in capitals.
    for (Case c : {Case{14000, "krw", 10, "USD"}, Case{12.5, "chf", 12.5, "CHF"}, Case{3, "", 3, "USD"}}) {
        iap_store::ApplyUsdExchangeRateIfAvailable(c.amount, c.currency);
        EXPECT_DOUBLE_EQ(c.amount, c.reported);
        EXPECT_EQ(c.currency, c.reportedIn);
    }
}

TEST(StoreReports, AReasonIsTrimmedAndCut) {
    EXPECT_EQ(iap_store::ShortFailReason(""), "fail");
    EXPECT_EQ(iap_store::ShortFailReason(" Declined\n"), "Declined");
    EXPECT_EQ(iap_store::ShortFailReason("  " + std::string(50, 'x')), std::string(40, 'x'));
}
