/*
 * Kinds of benefits that VIP levels bring, from items such as avatars to improvements such as more
 * stamina, a larger roster or a longer training queue; None is 0.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(VipRewardType, std::int32_t, None = 0, DailyVipReward = 1, ChatBadge = 2, GymIncome = 3, StaminaMax = 4,
            StaminaRegen = 5, RosterSize = 6, SkillPointTrainingBonus = 7, AdBonus = 8, LevelUpPack = 9, Avatar = 10,
            CosmeticItem = 11, GymItem = 12, PrestigeIncome = 13, TrainingQueue = 14, TeamChallengeDamage = 15,
            TeamChallengeAttempt = 16, TeamChallengeRewardBonus = 17, DisciplineStoreRefreshBonus = 18,
            ClaimableRewards = 19, TrainingQueueCapacity = 20);

}
