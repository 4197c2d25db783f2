#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/BonusFighterClaimState.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace tolvex {

struct AdImpressionDTO;
struct PurchaseHistoryDTO;
struct UserChestDTO;

// The player's purchases, claimed rewards and talents. As a part of the changes of the player's state, it only contains
// the changed members, each with its whole new value. At the login, members with the same names bring all of them.
struct UserBonusesDTO {
    std::optional<std::int32_t> CurrentStaminaPurchases;
    std::optional<std::int32_t> PurchasedFocusPoints;
    std::optional<std::int32_t> PurchasedWeightclassTickets;
    std::optional<std::int32_t> DisciplineStoreRefreshes;
    std::optional<std::int32_t> PurchasedRerollTokens;
    std::optional<std::int32_t> LegendaryPullsCount;
    RecordList<PurchaseHistoryDTO> PurchaseHistory;
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TempDeals; // key: deal, value: its end time
    std::optional<BonusFighterClaimState> OTPBonusFighterClaimed;
    RecordList<UserChestDTO> UserChests;
    Nullable<std::vector<std::int32_t>> ClaimedGrowthFundRewards;
    Nullable<std::vector<std::int32_t>> ClaimedDailyWebRewards;
    Nullable<std::vector<std::int32_t>> ClaimedVipRewardsLevel;
    Nullable<std::vector<std::int16_t>> UserTalents;
    RecordList<AdImpressionDTO> AdImpressions;

    DESCRIBED(UserBonusesDTO)
};

}
