#pragma once

#include "client/seasons/TVTFightInfo.h"

#include <string>
#include <vector>

namespace tolvex {

// What the player can do with the fighters of the season.
namespace SeasonFighters {

// While the roster is reviewed, officers pick from those who have applied.
bool MayPick();

// His pages, as far as the player may see them now. Whoever is about to fight for the player gets his game plan.
void OpenFighterDetails(const FighterPointer& fighter, TVTFightState state = TVTFightState::Unknown);

struct Step {
    std::string text;
    Delegate<> take;
};
// What follows from looking at one of the team; the first is what matters most.
std::vector<Step> StepsWith(const FighterPointer& fighter);

}

}
