#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"
#include "shared/tables/TeamChallengeFightersGSI.h"

#include <cstdint>
#include <utility>
#include <vector>

namespace tolvex {

// The costs and rewards of a team's fights against its bosses.
struct TeamChallengeHelper {
    // The damage to a boss by each member, by user id.
    using Damage = OrderedMap<std::int64_t, double>;

    static double Sum(const Damage& damage);
    // Sorted by damage, the highest first; equal values keep their order.
    static std::vector<std::pair<std::int64_t, double>> Ranking(const Damage& damage);
    // Starts at 1; 0 for a member without damage.
    static std::int32_t RankOf(const Damage& damage, std::int64_t member);

    static RowPointer<TeamChallengeFightersGRSI> BossOfStage(std::int32_t stage);
    static std::int32_t LastStage();

    // The number of rows in the price table, plus the VIP bonus.
    static std::int32_t AttemptsPerDay(double vipAttempts);
    // The price of the next fight after this many today; the first one is free.
    static ItemIdCount GetFightCost(std::int32_t attemptsMade);

    // Increases the coins by a percentage; other items stay unchanged.
    static ItemIdCounts WithVipBonus(const ItemIdCounts& reward, double vipBonus);
    // The reward for a member's rank, in proportion to the damage that the boss has taken.
    static ItemIdCounts GetRankBonusReward(const TeamChallengeFightersGRSI& boss, std::int32_t rank, double remaining,
                                           double maxHealth, double vipBonus);
    // The reward for each team member when the boss is defeated.
    static ItemIdCounts GetBasicReward(const TeamChallengeFightersGRSI& boss, double vipBonus);
    // A member's total reward; the basic part requires a defeated boss. The server pays it, and the client announces
    // it.
    static ItemIdCounts GetReward(const TeamChallengeFightersGRSI& boss, std::int32_t rank, double remaining,
                                  double maxHealth, double vipBonus);
};

}
