#include "shared/messages/UserBonuses.h"

#include "shared/messages/Login.h"
#include "shared/messages/Shop.h"

namespace tolvex {

DESCRIBE(UserBonusesDTO) {
    d.Member(1, "CurrentStaminaPurchases", &UserBonusesDTO::CurrentStaminaPurchases, Optional)
        .Member(2, "PurchasedFocusPoints", &UserBonusesDTO::PurchasedFocusPoints, Optional)
        .Member(3, "PurchasedWeightclassTickets", &UserBonusesDTO::PurchasedWeightclassTickets, Optional)
        .Member(4, "DisciplineStoreRefreshes", &UserBonusesDTO::DisciplineStoreRefreshes, Optional)
        .Member(5, "PurchasedRerollTokens", &UserBonusesDTO::PurchasedRerollTokens, Optional)
        .Member(6, "LegendaryPullsCount", &UserBonusesDTO::LegendaryPullsCount, Optional)
        .Member(7, "PurchaseHistory", &UserBonusesDTO::PurchaseHistory, Optional)
        .Member(8, "TempDeals", &UserBonusesDTO::TempDeals, Optional)
        .Member(9, "OTPBonusFighterClaimed", &UserBonusesDTO::OTPBonusFighterClaimed, Optional)
        .Member(10, "UserChests", &UserBonusesDTO::UserChests, Optional)
        .Member(11, "ClaimedGrowthFundRewards", &UserBonusesDTO::ClaimedGrowthFundRewards, Optional)
        .Member(12, "ClaimedDailyWebRewards", &UserBonusesDTO::ClaimedDailyWebRewards, Optional)
        .Member(13, "ClaimedVipRewardsLevel", &UserBonusesDTO::ClaimedVipRewardsLevel, Optional)
        .Member(14, "UserTalents", &UserBonusesDTO::UserTalents, Optional);
}

}
