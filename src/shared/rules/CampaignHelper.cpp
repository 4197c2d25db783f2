/*
 * Decodes stored rewards, finds the highest stage won in each weight class and converts stages
 * into campaign coins, for a single fight or for all stages up to a given one.
 */
#include "shared/rules/CampaignHelper.h"

#include "shared/data/RecordLayout.h"

#include <algorithm>

namespace tolvex {

OrderedMap<std::int16_t, std::int32_t> CampaignHelper::ReadRewardData(const std::vector<std::uint8_t>& reward) {
    OrderedMap<std::int16_t, std::int32_t> amounts;
    RecordReader reader({reinterpret_cast<const char*>(reward.data()), reward.size()});
    ColumnCodec::Decode(TypeOf<decltype(amounts)>, reader, &amounts);
    return amounts;
}

CampaignHelper::Progress CampaignHelper::GetCampaignProgress(const RecordList<CampaignFighter2SimpleDTO>& opponents) {
    Progress progress;
    for (const auto& opponent : opponents) {
        // Indexing creates the entry before the check, so a class without a win still appears, at
        // 0.
        std::int32_t& stage = progress[opponent->Weightclass];
        if (opponent->Defeated) stage = std::max(stage, opponent->Stage);
    }
    return progress;
}

std::int32_t CampaignHelper::GetCampaignCoinsForSingleWeightclass(std::int32_t stage) {
    const std::int32_t bosses = std::max(stage, 0) / bossStageFrequency;
    // Each stage earns the regular 2 and a boss stage 3 more: stage 25 includes 2 bosses, so 2 *
    // 25 + 3 * 2 = 56.
    return regularOpponentCampaignPoints * stage + (bossCampaignPoints - regularOpponentCampaignPoints) * bosses;
}

ItemIdCount CampaignHelper::GetCampaignCoinsReward(std::int32_t stage) {
    return {CurrencyType::CampaignCoins, IsBossStage(stage) ? bossCampaignPoints : regularOpponentCampaignPoints};
}

}
