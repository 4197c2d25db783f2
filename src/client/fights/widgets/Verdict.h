#pragma once

#include "client/widgets/JudgeScore.h"
#include "shared/messages/Fights.h"

#include <span>
#include <string>

namespace tolvex {

class FighterInfo;

// What the judges gave, in a fight that they had to decide; false when it needed none.
bool ShowVerdict(const FightDTO& fight, std::span<const Ref<JudgeScore>> elements);

// A number of a score. The latest win is green, or red where the player's rival has won.
std::string WriteScore(std::int32_t wins, bool isLatest, bool isRivals = false);
// How often the player's fighter and the opponent have beaten each other; empty while neither has.
std::string HeadToHead(const FighterInfo& fighter, const FighterInfo& opponent);

}
