#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"
#include "shared/tables/TeamChallengeFightersGSI.h"

#include <cstdint>
#include <utility>
#include <vector>

namespace tolvex {

// What a team's fight against its bosses costs and brings.
struct TeamChallengeHelper {
    // What each member, by user id, has taken from a boss.
    using Damage = OrderedMap<std::int64_t, double>;

    static double Sum(const Damage& damage);
    // Whoever has taken most comes first; of equals, whoever came first.
    static std::vector<std::pair<std::int64_t, double>> Ranking(const Damage& damage);
    // From 1 on; 0 for somebody who has taken nothing.
    static std::int32_t RankOf(const Damage& damage, std::int64_t member);

    static RowPointer<TeamChallengeFightersGRSI> BossOfStage(std::int32_t stage);
    static std::int32_t LastStage();

    // One for each row of the price table, and what the VIP level adds.
    static std::int32_t AttemptsPerDay(double vipAttempts);
    // Of the next one after so many on this day; the first one is free.
    static ItemIdCount GetFightCost(std::int32_t attemptsMade);

    // More coins, in percent; all else stays.
    static ItemIdCounts WithVipBonus(const ItemIdCounts& reward, double vipBonus);
    // For the place among those who fought, by the part of his health that the boss has lost.
    static ItemIdCounts GetRankBonusReward(const TeamChallengeFightersGRSI& boss, std::int32_t rank, double remaining,
                                           double maxHealth, double vipBonus);
    // For everybody on the team, once the boss is beaten.
    static ItemIdCounts GetBasicReward(const TeamChallengeFightersGRSI& boss, double vipBonus);
    // All that waits for a member: the first only from a beaten boss.
    static ItemIdCounts GetReward(const TeamChallengeFightersGRSI& boss, std::int32_t rank, double remaining,
                                  double maxHealth, double vipBonus);
};

}
