#pragma once

#include "base/core/Hooks.h"
#include "shared/data/ItemIdCount.h"
#include "shared/protocol/Record.h"

namespace tolvex {

struct FighterSimpleDTO;
struct FighterSkillFullDTO;

// Connects the player's gladiator with the rest of the game. The gladiator is in no roster, but changes arrive together
// with those of the other fighters.
HOOK(UpdateGladiator, gladiator, void(const Record<FighterSimpleDTO>&));
HOOK(UpdateGladiatorSkill, gladiator, void(const FighterSkillFullDTO&));

// The reward that the player will really get: serum is only for those who take part in a season.
HOOK(WithoutGladiatorSerum, gladiator, ItemIdCounts(const ItemIdCounts&));
HOOK(ShowWaysToGladiatorSerum, gladiator, void()); // the shop doesn't sell it

}
