#pragma once

#include "client/widgets/JudgeScore.h"
#include "shared/messages/Fights.h"

#include <span>
#include <string>

namespace tolvex {

class FighterInfo;

// What the judges gave, in a fight that they had to decide; false when it needed none.
bool ShowVerdict(const FightDTO& fight, std::span<const Ref<JudgeScore>> elements);

// Of a score, where the point that was made last is lit.
std::string WriteScore(std::int32_t wins, bool isLatest);
// How often each of the two has beaten the other; empty while neither has.
std::string HeadToHead(const FighterInfo& fighter, const FighterInfo& opponent);

}
