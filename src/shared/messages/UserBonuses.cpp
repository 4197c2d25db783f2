/*
 * Numbers the fields of the user's bonus record, which gathers purchase counters, claimed rewards,
 * chests, talents and ad impressions.
 */
#include "shared/messages/UserBonuses.h"

#include "shared/messages/Advertising.h"
#include "shared/messages/Login.h"
#include "shared/messages/Shop.h"

namespace tolvex {

// Each field is marked Optional, so a record may hold any subset; a new field should take a number
// after 15.
DESCRIBE(UserBonusesDTO) {
    MEMBER(1, CurrentStaminaPurchases, Optional);
    MEMBER(2, PurchasedFocusPoints, Optional);
    MEMBER(3, PurchasedWeightclassTickets, Optional);
    MEMBER(4, DisciplineStoreRefreshes, Optional);
    MEMBER(5, PurchasedRerollTokens, Optional);
    MEMBER(6, LegendaryPullsCount, Optional);
    MEMBER(7, PurchaseHistory, Optional);
    MEMBER(8, TempDeals, Optional);
    MEMBER(9, OTPBonusFighterClaimed, Optional);
    MEMBER(10, UserChests, Optional);
    MEMBER(11, ClaimedGrowthFundRewards, Optional);
    MEMBER(12, ClaimedDailyWebRewards, Optional);
    MEMBER(13, ClaimedVipRewardsLevel, Optional);
    MEMBER(14, UserTalents, Optional);
    MEMBER(15, AdImpressions, Optional);
}

}
