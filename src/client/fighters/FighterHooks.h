#pragma once

#include "base/core/Hooks.h"
#include "client/fighters/FighterInfo.h"
#include "shared/enums/AdPerkRewardType.h"
#include "shared/enums/VipRewardType.h"

#include <optional>

namespace tolvex {

// Loads missing skills, game plans and statistics. The callback receives the error code, or 0.
HOOK(LoadFighterAdditionals, gym, void(const std::vector<FighterPointer>&, const Delegate<std::int16_t>&));

// Results that combine a fighter's records with data of other features.
HOOK(IsGladiatorFighter, gladiator, bool(std::int64_t fighterId));
// Nothing if the fighter isn't training.
HOOK(SecondsOfTrainingLeft, training, std::optional<double>(std::int64_t fighterId));
// False if the fighter must end their training first. The player is asked, and the callback receives the result.
HOOK(IsFreeForSkillpoints, training, bool(const FighterPointer&, const Delegate<bool>&));
HOOK(VipRewardValue, vip, double(VipRewardType)); // for the player's VIP level
HOOK(AdPerkMultiplier, partners, std::optional<double>(AdPerkRewardType));
HOOK(FighterRewardsWait, quests, bool()); // whether daily rewards can be claimed
// A discipline card was added to a slot or removed; `before` is null for a slot that was unknown.
HOOK(FighterDisciplineChanged, disciplines,
     void(const FighterDisciplineSlot* before, const FighterDisciplineSlot& now));

}
