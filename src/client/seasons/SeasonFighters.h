#pragma once

#include "client/seasons/TVTFightInfo.h"

#include <string>
#include <vector>

namespace tolvex {

// The player's actions with the fighters of the season.
namespace SeasonFighters {

// During the roster review, officers pick fighters from the applicants.
bool MayPick();

// Opens the fighter's pages that the player may see now. For a fighter who is about to fight for the player, opens the
// game plan.
void OpenFighterDetails(const FighterPointer& fighter, TVTFightState state = TVTFightState::Unknown);

struct Step {
    std::string text;
    Delegate<> take;
};
// The possible actions for a team's fighter, the most important first.
std::vector<Step> StepsWith(const FighterPointer& fighter);

}

}
