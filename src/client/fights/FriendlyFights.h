#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Fights that cost nothing and hurt nobody.
namespace FriendlyFights {

// Which of another manager's fighters the player's own shall meet, unless he hides them. `answered` when that is known.
void ChooseFighterOf(std::int64_t manager, const Delegate<>& answered = {});
// Which of the player's own shall meet somebody.
void ChooseAgainst(const FighterPointer& opponent);

}

}
