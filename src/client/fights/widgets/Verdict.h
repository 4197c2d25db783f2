#pragma once

#include "client/widgets/JudgeScore.h"
#include "shared/messages/Fights.h"

#include <span>
#include <string>

namespace tolvex {

class FighterInfo;

// Shows the judges' scores, beginning with the points of the fighter who stands on the left. Returns false when the
// fight needed no decision.
bool ShowVerdict(const FightDTO& fight, std::int64_t left, std::span<const Ref<JudgeScore>> elements);

// Formats one number of a score. The latest win is green, or red for the player's rival.
std::string WriteScore(std::int32_t wins, bool isLatest, bool isRivals = false);
// The score between the player's fighter and the opponent; empty while neither has won. After a draw, nothing marks the
// latest win.
std::string HeadToHead(const FighterInfo& fighter, const FighterInfo& opponent, bool wasDraw = false);

}
