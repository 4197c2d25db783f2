#pragma once

#include "base/core/RandomGenerator.h"
#include "server/Player.h"
#include "server/fights/Bonus.h"
#include "server/tables/Card.h"
#include "server/tables/Fighter.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/DisciplineRarity.h"

#include <optional>
#include <vector>

namespace tolvex::server {

class Transaction;

namespace Disciplines {

// What the cards that he wears do for him in a fight.
std::vector<Bonus> BonusesOf(Transaction& work, const Fighter& fighter);
// A level opens a place for a card; places that are there stay as they are.
void OpenSlots(Fighter& fighter);
// Whom the server made up wears what fits his level. These cards are no rows: they follow from him.
void Equip(Fighter& fighter);
// Anybody's card, also such a one. Nothing when there is none with that id.
std::optional<Card> See(Transaction& work, std::int64_t cardId);

// A card without an owner: of any discipline, with as many stats as its rarity has levels.
Card Draw(RandomGenerator& random, DisciplineRarity rarity, std::int32_t level = 1);
// Makes it a row.
Card& Add(Transaction& work, Card card);
// Gives it to the player.
Card& Give(Player& player, Card card);
// The player's own card, to be changed. Throws a refusal with that code when it is not, or while another of his cards waits
// for what becomes of it.
Card& Own(Player& player, std::int64_t cardId, CustomErrorCode problem);
void Changed(Player& player, const Card& card);
void Remove(Player& player, std::int64_t cardId);

// The place where a fighter of the player wears a card; null when nobody does.
FighterDisciplineDTO* SlotWith(Player& player, std::int64_t cardId);
// Puts a card into a place, or with null nothing. Whatever leaves it sleeps for as long as the fighter's level says.
void Fill(Player& player, FighterDisciplineDTO& slot, const Card* card);
// He leaves his manager, who keeps the cards.
void TakeAllOff(Player& player, Fighter& fighter);

}

}
