#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Card.h"
#include "server/tables/Fighter.h"

namespace tolvex::server {

// The slots in which a player's fighters wear cards.
namespace CardSlots {

// The slot with this card; null if no fighter wears it.
FighterDisciplineDTO* With(Player& player, std::int64_t cardId);
// Puts a card into a slot, or empties it with null. The card that was there gets a cooldown, which depends on the
// fighter's level.
void Fill(Player& player, FighterDisciplineDTO& slot, const Card* card);
// For fighters who leave: the manager keeps the cards.
void EmptyAllOf(Player& player, Fighter& fighter);

}

}
