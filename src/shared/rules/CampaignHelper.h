#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/Campaign.h"

namespace tolvex {

// The campaign has a ladder of opponents for each weight class; every tenth one is a boss with a higher reward.
class CampaignHelper {
public:
    static constexpr std::int32_t regularOpponentCampaignPoints = 2;
    static constexpr std::int32_t bossCampaignPoints = 5;
    static constexpr std::int32_t bossStageFrequency = 10;

    // By weight class, the highest stage won.
    using Progress = OrderedMap<std::uint8_t, std::int32_t>;

    // Reads rewards by item from their binary format.
    static OrderedMap<std::int16_t, std::int32_t> ReadRewardData(const std::vector<std::uint8_t>& reward);

    static Progress GetCampaignProgress(const RecordList<CampaignFighter2SimpleDTO>& opponents);
    static std::int32_t GetCampaignCoinsForSingleWeightclass(std::int32_t stage);

    static constexpr bool IsBossStage(std::int32_t stage) { return stage != 0 && stage % bossStageFrequency == 0; }
    static ItemIdCount GetCampaignCoinsReward(std::int32_t stage);
};

}
