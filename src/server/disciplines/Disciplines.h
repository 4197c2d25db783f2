#pragma once

#include "base/core/RandomGenerator.h"
#include "server/combat/Bonus.h"
#include "server/foundation/Player.h"
#include "server/tables/Card.h"
#include "server/tables/Fighter.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/DisciplineRarity.h"

#include <optional>
#include <span>
#include <vector>

namespace tolvex::server {

class Transaction;

namespace Disciplines {

// The fight bonuses of the cards that a fighter wears.
std::vector<Bonus> BonusesOf(Transaction& tx, const Fighter& fighter);
// Opens the card slots for the fighter's level; existing slots don't change.
void OpenSlots(Fighter& fighter);
// Gives a server-made fighter cards that fit their level. These cards have no rows: they are computed from the fighter.
void Equip(Fighter& fighter);
// Finds any card, including those of server-made fighters. Empty if the id doesn't exist.
std::optional<Card> FindCard(Transaction& tx, std::int64_t cardId);

// A random card without an owner. It has as many stats as its rarity has levels.
Card Draw(RandomGenerator& random, DisciplineRarity rarity, std::int32_t level = 1);
// Random stats that the card doesn't have yet, from which a player may choose after a reroll.
std::vector<Record<DisciplineStatDTO>> DrawOtherStats(const Card& card);
// The highest level of a card; 0 for an unknown rarity.
std::int32_t TopLevel(DisciplineRarity rarity);
// Saves the card as a new row.
Card& Add(Transaction& tx, Card card);
// Saves the card and gives it to the player.
Card& Give(Player& player, Card card);
// Returns the player's own cards to change them. Refuses with `problem` if one isn't theirs or a reroll of it isn't
// finished.
std::vector<Card*> Own(Player& player, std::span<const std::int64_t> cardIds, CustomErrorCode problem);
Card& Own(Player& player, std::int64_t cardId, CustomErrorCode problem);
void Changed(Player& player, const Card& card);
void Remove(Player& player, std::int64_t cardId);

}

}
