#pragma once

#include "server/foundation/Player.h"
#include "server/people/Schooling.h"
#include "server/tables/Fighter.h"
#include "shared/rules/WeightClassHelper.h"

namespace tolvex::server {

namespace Roster {

// The player's own fighter; throws a Refusal for any other.
Fighter& Find(Player& player, std::int64_t fighterId);
// Also finds the player's gladiator, who is in no roster.
Fighter& FindAny(Player& player, std::int64_t fighterId);
// Also checks that the fighter can start such a fight now. Training is allowed.
const Fighter& FindFree(Player& player, std::int64_t fighterId, FightCategory category, bool mayRest = false);
std::vector<const Fighter*> All(Player& player);
WeightClassHelper::Amounts AmountsByClass(Player& player);
// Any fighter, read only; throws a Refusal if the id doesn't exist. Never send the game plans of other players'
// fighters.
const Fighter& Get(Player& player, std::int64_t fighterId);

// Call this after a fighter has learned something: updates their health and level. A new level counts for quests,
// restores some stamina, allows a free skill reset for one day, and lets the fighter score for the team again.
void Rise(Player& player, Fighter& fighter);
// The fighter's game plan with this name, or else the default one. Each part of it follows the skills until the player
// changes it.
Schooling::Plan PlanOf(const Fighter& fighter, std::string_view name);
// Opens the talent slots for the fighter's level; existing slots don't change.
void OpenTalentSlots(Fighter& fighter);

// The stamina limit for this manager's fighters of a level.
double StaminaCap(Player& owner, std::uint8_t level);
// False if the fighter has too little stamina; then nothing is spent.
bool SpendStamina(Transaction& tx, Fighter& fighter, std::int32_t cost);
// The fighter can't fight for this many seconds.
void Rest(Player& player, Fighter& fighter, std::int32_t seconds);
// The public data of a fighter, with their gym and team.
Record<FighterSimpleDTO> Show(Transaction& tx, const Fighter& fighter);

Fighter& AddFighter(Player& player, std::uint8_t weightClass, int skillPoints);
void Changed(Player& player, const Fighter& fighter);
// The same for a fighter who may belong to a server-made manager.
void TellOwner(Transaction& tx, const Fighter& fighter);

}

}
