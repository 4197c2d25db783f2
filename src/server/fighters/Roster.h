#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Fighter.h"

namespace tolvex::server {

namespace Roster {

// The player's own fighter; throws a Refusal for any other.
Fighter& Find(Player& player, std::int64_t fighterId);
// Also finds the player's gladiator, who is in no roster.
Fighter& FindAny(Player& player, std::int64_t fighterId);
// Also checks that the fighter can start such a fight now. Training is allowed, unless it would lift them above the
// level of a fight club or tournament.
const Fighter& FindFree(Player& player, std::int64_t fighterId, FightCategory category, bool mayRest = false);
std::vector<const Fighter*> All(Player& player);
// Any fighter, read only; throws a Refusal if the id doesn't exist. Never send the game plans of other players'
// fighters.
const Fighter& Get(Player& player, std::int64_t fighterId);

// Sets the skills and updates everything that depends on them: sums, level, health, stamina.
void Teach(Fighter& fighter, OrderedMap<std::uint8_t, std::int32_t> skills);
// Call this after a fighter has learned something: updates their health and level. A new level counts for quests,
// restores some stamina, allows a free skill reset for one day, and lets the fighter score for the team again.
void Rise(Player& player, Fighter& fighter);
// Opens the talent slots for the fighter's level; existing slots don't change.
void OpenTalentSlots(Fighter& fighter);
void CountResult(Fighter& fighter, FightResultStatisticTypesEnum kind, std::int32_t count = 1);
// Counts moves by the fighter or, if defended, against them: the skill is always that of the attack.
void CountMoves(Fighter& fighter, const FighterMoveStatisticDTO& more);
// Adds the statistics of past fights number `from` to `to`, of which this share was won.
void AddFights(Fighter& fighter, std::int32_t from, std::int32_t to, double won);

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
