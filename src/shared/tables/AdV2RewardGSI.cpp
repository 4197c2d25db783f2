/*
 * Finds the reward for a rewarded video. Candidates collects the rows of the placement and tier;
 * GetGymTierReward draws one of them by weight, while GetMaxReward compares them all. The amounts
 * in the rows stay unscaled until GetScaledRewards applies the cohorts of the table.
 */
#include "shared/tables/AdV2RewardGSI.h"

#include "base/core/Errors.h"
#include "base/core/RandomGenerator.h"
#include "shared/rules/RewardHelper.h"

namespace tolvex {

namespace {

// Different items count alike: 100 of one and 5 of another make 105. The 64-bit start value makes
// the whole sum 64-bit.
std::int64_t Total(const ItemIdCounts& amounts) {
    return std::accumulate(amounts.begin(), amounts.end(), std::int64_t{0},
                           [](std::int64_t sum, const ItemIdCount& amount) { return sum + amount.Count; });
}

}

DESCRIBE(AdV2RewardGRSI) {
    MEMBER(0, AdType);
    MEMBER(1, GymTier);
    MEMBER(2, Weight);
    MEMBER(3, Enabled);
    MEMBER(4, Rewards);
    MEMBER(5, RewardString);
}
GRID(AdV2RewardGSI);

ItemIdCounts AdV2RewardGRSI::GetScaledRewards() const {
    // A row without a table is scaled with default cohorts.
    return RewardHelper::GetScaledCurrency(Rewards, Gsi ? Gsi->GetCohorts() : Cohorts());
}

std::vector<RowPointer<AdV2RewardGRSI>> AdV2RewardGSI::Candidates(VideoAd ad, int gymTier) const {
    for (const int tier : {gymTier, 1}) {
        std::vector<RowPointer<AdV2RewardGRSI>> found;
        for (const auto& [key, row] : Values())
            if (row->AdType == ad && row->GymTier == tier) found.push_back(row);
        if (!found.empty()) return found;
    }
    throw ArgumentError("ad", "ad not found");
}

RowPointer<AdV2RewardGRSI> AdV2RewardGSI::GetGymTierReward(VideoAd ad, int gymTier) const {
    auto candidates = Candidates(ad, gymTier);
    // A single row needs no draw, so its weight doesn't matter.
    if (candidates.size() == 1) return candidates[0];

    std::ranges::stable_sort(candidates, {}, &AdV2RewardGRSI::Weight);
    double total = 0;
    for (const auto& candidate : candidates)
        total += candidate->Weight;
    const double drawn = total * CustomRandom::Random().NextDouble();
    double sum = 0;
    // The weights 1 and 3 make a total of 4: a random 0.25 gives 1 and selects the first row, 0.5
    // gives 2 and selects the second.
    for (const auto& candidate : candidates)
        if (drawn <= (sum += candidate->Weight)) return candidate;
    return *std::ranges::max_element(candidates, {}, &AdV2RewardGRSI::Weight);
}

ItemIdCounts AdV2RewardGSI::GetWeightedReward(VideoAd ad, int gymTier) const {
    return GetGymTierReward(ad, gymTier)->GetScaledRewards();
}

ItemIdCounts AdV2RewardGSI::GetMaxReward(VideoAd ad, int gymTier) const {
    ItemIdCounts largest;
    bool isFirst = true;
    for (const auto& candidate : Candidates(ad, gymTier)) {
        ItemIdCounts reward = candidate->GetScaledRewards();
        // The first reward is taken even if its total is 0. On a tie, the earlier row stays.
        if (isFirst || Total(reward) > Total(largest)) largest = std::move(reward);
        isFirst = false;
    }
    return largest;
}

}
