/*
 * Describes the team challenge bosses and calculates what a player receives for a fight. GetReward
 * takes the share for damage and rank, adds the boss's own reward if it was defeated, and applies
 * the VIP bonus last. Both parts are scaled for the cohorts before they are added.
 */
#include "shared/tables/TeamChallengeFightersGSI.h"

#include "base/core/Numbers.h"
#include "shared/rules/RewardHelper.h"
#include "shared/tables/TeamChallengeRewardBonusesGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

namespace tolvex {

DESCRIBE(TeamChallengeFightersGRSI) {
    MEMBER(0, Stage);
    MEMBER(1, LocKey);
    MEMBER(2, Discipline);
    MEMBER(3, Reward);
}
GRID(TeamChallengeFightersGSI);

ItemIdCounts TeamChallengeFightersGRSI::GetReward(double bossMaxHealth, double bossRemainingHealth, int rank,
                                                  const RowPointer<VipLevelRewardGRSI>& vipBonus,
                                                  const Cohorts& cohorts) const {
    ItemIdCounts rewards = GetDamageReward(bossMaxHealth, bossRemainingHealth, rank, cohorts);
    // The boss's own reward is added in full, not in proportion to damage.
    if (bossRemainingHealth <= 0) {
        ItemIdCounts sums;
        ItemIdCountArrayExt::AddTo(sums, rewards);
        ItemIdCountArrayExt::AddTo(sums, GetScaledRewards(cohorts));
        rewards = std::move(sums);
    }
    const double factor = vipBonus ? 1 + vipBonus->Value / 100 : 1;
    // Rounds up, after the damage share has already been rounded: with a factor of 1.1, a count of
    // 3 becomes 4.
    for (ItemIdCount& reward : rewards)
        reward.Count = Numbers::Saturate<std::int32_t>(std::ceil(factor * reward.Count));
    return rewards;
}

ItemIdCounts TeamChallengeFightersGRSI::GetDamageReward(double bossMaxHealth, double bossRemainingHealth, int rank,
                                                        const Cohorts& cohorts) const {
    // A boss without health counts as undamaged, which avoids a division by zero. With 250 of 1000
    // health left, the damage is 0.75, and a count of 10 becomes 7.5, rounded to 8.
    const double damage = bossMaxHealth > 0 ? 1 - bossRemainingHealth / bossMaxHealth : 0;
    ItemIdCounts rewards =
        GetGrid<TeamChallengeRewardBonusesGSI>()->GetPositionReward(Stage, rank)->GetScaledRewards(cohorts);
    for (ItemIdCount& reward : rewards)
        reward.Count = Numbers::Saturate<std::int32_t>(std::round(damage * reward.Count));
    return rewards;
}

ItemIdCounts TeamChallengeFightersGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

}
