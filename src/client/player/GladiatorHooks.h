#pragma once

#include "base/core/Hooks.h"
#include "shared/data/ItemIdCount.h"
#include "shared/protocol/Record.h"

namespace tolvex {

struct FighterSimpleDTO;
struct FighterSkillFullDTO;

// What the player's gladiator has to do with the rest of the game. He stands in no roster, but what changes for him comes with
// the changes of all others.
HOOK(UpdateGladiator, gladiator, void(const Record<FighterSimpleDTO>&));
HOOK(UpdateGladiatorSkill, gladiator, void(const FighterSkillFullDTO&));

// A reward as the player will get it: serum is only for those who take part in a season.
HOOK(WithoutGladiatorSerum, gladiator, ItemIdCounts(const ItemIdCounts&));
HOOK(ShowWaysToGladiatorSerum, gladiator, void()); // which the shop does not sell

}
