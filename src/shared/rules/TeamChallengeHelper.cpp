/*
 * Computes ranks, prices and rewards for a team's fights against bosses. Ranking orders the
 * members by damage, RankOf turns that order into a number, and GetReward uses the number together
 * with the boss's remaining health. Bosses and prices come from the static tables, and nothing is
 * stored between calls.
 */
#include "shared/rules/TeamChallengeHelper.h"

#include "shared/data/Storage.h"
#include "shared/tables/TeamChallengeCostGSI.h"

#include <algorithm>

namespace tolvex {

double TeamChallengeHelper::Sum(const Damage& damage) {
    double sum = 0;
    for (const auto& [member, taken] : damage)
        sum += taken;
    return sum;
}

std::vector<std::pair<std::int64_t, double>> TeamChallengeHelper::Ranking(const Damage& damage) {
    std::vector<std::pair<std::int64_t, double>> ranking(damage.begin(), damage.end());
    // Members without damage are removed, so RankOf can't find them and returns 0, for which
    // GetRankBonusReward gives nothing.
    std::erase_if(ranking, [](const auto& entry) { return entry.second <= 0; });
    std::ranges::stable_sort(ranking, std::ranges::greater(), &std::pair<std::int64_t, double>::second);
    return ranking;
}

std::int32_t TeamChallengeHelper::RankOf(const Damage& damage, std::int64_t member) {
    const auto ranking = Ranking(damage);
    const auto found = std::ranges::find(ranking, member, &std::pair<std::int64_t, double>::first);
    // Members with equal damage get different ranks: damages of 50, 80 and 80 give the ranks 3, 1
    // and 2.
    return found == ranking.end() ? 0 : static_cast<std::int32_t>(found - ranking.begin()) + 1;
}

RowPointer<TeamChallengeFightersGRSI> TeamChallengeHelper::BossOfStage(std::int32_t stage) {
    return Storage::GetGrid<TeamChallengeFightersGSI>()->First(
        [&](const TeamChallengeFightersGRSI& row) { return row.Stage == stage; });
}

std::int32_t TeamChallengeHelper::LastStage() {
    std::int32_t last = 0;
    for (const auto& [key, row] : Storage::GetGrid<TeamChallengeFightersGSI>()->Values())
        last = std::max(last, row->Stage);
    return last;
}

std::int32_t TeamChallengeHelper::AttemptsPerDay(double vipAttempts) {
    // The cast drops a fraction, so a bonus of 2.9 adds 2 attempts.
    return Storage::GetGrid<TeamChallengeCostGSI>()->Count() + static_cast<std::int32_t>(vipAttempts);
}

ItemIdCount TeamChallengeHelper::GetFightCost(std::int32_t attemptsMade) {
    const auto prices = Storage::GetGrid<TeamChallengeCostGSI>();
    // Expects the rows to be keyed from 1 without gaps. With 5 rows, the fight after 2 attempts
    // uses row 3, and after 9 attempts it still uses row 5, the last price.
    const auto row = prices->Get(std::min(attemptsMade + 1, prices->Count()));
    // Before the first attempt the price is 0 whatever row 1 says; a missing row also gives 0.
    return {CurrencyType::Credits, attemptsMade > 0 && row ? row->Cost : 0};
}

ItemIdCounts TeamChallengeHelper::WithVipBonus(const ItemIdCounts& reward, double vipBonus) {
    // The bonus is in percent: 25 gives a factor of 1.25.
    return ItemIdCountArrayExt::MultiplyBy(reward, static_cast<float>(1 + vipBonus / 100),
                                           CurrencyType::TeamChallengeCoin);
}

ItemIdCounts TeamChallengeHelper::GetRankBonusReward(const TeamChallengeFightersGRSI& boss, std::int32_t rank,
                                                     double remaining, double maxHealth, double vipBonus) {
    if (rank < 1) return {};
    return WithVipBonus(boss.GetDamageReward(maxHealth, remaining, rank, {}), vipBonus);
}

ItemIdCounts TeamChallengeHelper::GetBasicReward(const TeamChallengeFightersGRSI& boss, double vipBonus) {
    return WithVipBonus(boss.GetScaledRewards({}), vipBonus);
}

ItemIdCounts TeamChallengeHelper::GetReward(const TeamChallengeFightersGRSI& boss, std::int32_t rank, double remaining,
                                            double maxHealth, double vipBonus) {
    ItemIdCounts all;
    // No health left means that the boss is defeated. The rank bonus below doesn't require this,
    // so a member can earn it while the boss still stands.
    if (remaining <= 0) ItemIdCountArrayExt::AddTo(all, GetBasicReward(boss, vipBonus));
    ItemIdCountArrayExt::AddTo(all, GetRankBonusReward(boss, rank, remaining, maxHealth, vipBonus));
    // Drops entries that came out as 0, so the result lists only items that are really given.
    std::erase_if(all, [](const ItemIdCount& item) { return item.Count < 1; });
    return all;
}

}
