#pragma once

#include "base/core/DateTime.h"
#include "base/core/Hooks.h"
#include "client/fighters/FighterInfo.h"
#include "shared/enums/AdPerkRewardType.h"
#include "shared/enums/VipRewardType.h"

#include <optional>

namespace tolvex {

// Loads missing skills, game plans and statistics. The callback receives the error code, or 0.
HOOK(LoadFighterAdditionals, gym, void(const std::vector<FighterPointer>&, const Delegate<std::int16_t>&));
// Asks the player if the visible game plan is incomplete, then continues if they agree.
HOOK(CheckGameplan, fighters, void(const Delegate<>& goOn));
// Opens the planning of the fighter's next training.
HOOK(PlanTraining, training, void(std::int64_t fighterId));

// Results that combine a fighter's records with data of other features.
HOOK(IsGladiatorFighter, gladiator, bool(std::int64_t fighterId));
HOOK(FightsForTeamVsTeam, seasons, bool(const FighterInfo&)); // the fighter is accepted and the fights have begun
// nothing if the fighter isn't training
HOOK(SecondsOfTrainingLeft, training, std::optional<double>(std::int64_t fighterId));
HOOK(VipRewardValue, shop, double(VipRewardType));                                    // for the player's VIP level
HOOK(AdPerkMultiplier, partners, std::optional<double>(AdPerkRewardType));
// When the player's ranked fighters earn their next daily reward.
HOOK(NextFighterReward, quests, std::optional<DateTime>());
HOOK(FighterRewardsWait, quests, bool()); // that can be claimed
// A discipline card was added to a slot or removed; `before` is null for a slot that was unknown.
HOOK(FighterDisciplineChanged, disciplines,
     void(const FighterDisciplineSlot* before, const FighterDisciplineSlot& now));

}
