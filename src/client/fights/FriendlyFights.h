#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Fights without costs or injuries.
namespace FriendlyFights {

// Lets the player choose an opponent among another manager's fighters, unless they are hidden. `answered` runs after
// the response.
void ChooseFighterOf(std::int64_t manager, const Delegate<>& answered = {});
// Lets the player choose an own fighter against an opponent.
void ChooseAgainst(const FighterPointer& opponent);

}

}
