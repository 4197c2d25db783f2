#pragma once

#include "base/core/DateTime.h"
#include "base/core/Hooks.h"
#include "client/fighters/FighterInfo.h"
#include "shared/enums/AdPerkRewardType.h"
#include "shared/enums/VipRewardType.h"

#include <optional>

namespace tolvex {

// Skills, game plans and statistics, as far as they lack them. Tells what went wrong; 0 when nothing did.
HOOK(LoadFighterAdditionals, gym, void(const std::vector<FighterPointer>&, const Delegate<std::int16_t>&));
// Asks the player when the plan on the screen leaves something open, and goes on when he wants to.
HOOK(CheckGameplan, fighters, void(const Delegate<>& goOn));
// Where his next training is planned.
HOOK(PlanTraining, training, void(std::int64_t fighterId));

// What follows from a fighter's records together with what other features know of the player.
HOOK(IsGladiatorFighter, gladiator, bool(std::int64_t fighterId));
HOOK(FightsForTeamVsTeam, seasons, bool(const FighterInfo&)); // he is accepted, and the fights have begun
HOOK(SecondsOfTrainingLeft, training, std::optional<double>(std::int64_t fighterId)); // nothing when he does not train
HOOK(VipRewardValue, shop, double(VipRewardType));                                    // of the player's own level
HOOK(AdPerkMultiplier, partners, std::optional<double>(AdPerkRewardType));
// When the player's ranked fighters earn their next daily reward.
HOOK(NextFighterReward, quests, std::optional<DateTime>());
HOOK(FighterRewardsWait, quests, bool()); // to be collected
// A card left a slot or came into it; `before` is null for a slot that was not known.
HOOK(FighterDisciplineChanged, disciplines,
     void(const FighterDisciplineSlot* before, const FighterDisciplineSlot& now));

}
