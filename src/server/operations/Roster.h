#pragma once

#include "server/Player.h"
#include "server/tables/Fighter.h"

namespace tolvex::server {

namespace Roster {

// The manager's own fighter; throws a Refusal when he is not.
Fighter& Find(Player& player, std::int64_t fighterId);
// The same, or his gladiator, who stands in no roster.
Fighter& FindAny(Player& player, std::int64_t fighterId);
// The same, when he can enter such a fight now. He may train: he goes on with it afterwards, unless he would outgrow the
// level on which a club or a tournament is held.
const Fighter& FindFree(Player& player, std::int64_t fighterId, FightCategory category, bool mayRest = false);
std::vector<const Fighter*> All(Player& player);
// Anybody's fighter, to look at; throws a Refusal when there is none. Whoever answers with him leaves out his game plans.
const Fighter& See(Player& player, std::int64_t fighterId);

// What he can do, with all that follows from it: sums, level, health, stamina.
void Teach(Fighter& fighter, OrderedMap<std::uint8_t, std::int32_t> skills);
// After he has learned something. A new level gives him new strength, and for a day he may have all his points back.
void Rise(Player& player, Fighter& fighter);
// A level opens a place for a talent of each rarity; places that are there stay as they are.
void OpenTalentSlots(Fighter& fighter);
void CountResult(Fighter& fighter, FightResultStatisticTypesEnum kind, std::int32_t count = 1);
// Moves that he made or, the other way round, that others made against him: the skill is that of the attack.
void CountMoves(Fighter& fighter, const FighterMoveStatisticDTO& more);
// Of all his fights, those from one number to another, of which he has won this part.
void AddFights(Fighter& fighter, std::int32_t from, std::int32_t to, double won);

// The most that a manager's fighters of a level can rest to.
double StaminaCap(Player& owner, std::uint8_t level);
// False, and nothing spent, when he has less.
bool SpendStamina(Transaction& work, Fighter& fighter, std::int32_t cost);
// He cannot fight for so many seconds.
void Rest(Player& player, Fighter& fighter, std::int32_t seconds);
// As everybody sees him, with his gym and his team.
Record<FighterSimpleDTO> Show(Transaction& work, const Fighter& fighter);

Fighter& AddFighter(Player& player, std::uint8_t weightClass, int skillPoints);
void Changed(Player& player, const Fighter& fighter);

}

}
