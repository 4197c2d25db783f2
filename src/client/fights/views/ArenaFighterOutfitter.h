#pragma once

#include "base/engine/SceneObject.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Makes a fighter in their own clothes. The left corner is red and the right one blue, as their health bars are: a fighter
// without gloves gets those of their corner, and one who stands beside somebody in the same clothes gets others.
SceneObject* OutfitFighter(const FighterInfo& fighter, bool isLeft, SceneObject& parent,
                           const FighterInfo* beside = nullptr);

// Places spectators behind the two fighters, where they hang on the fence of an eight-sided cage and shout. Other
// spectators fill the remaining places.
void OutfitSpectators(std::vector<AppearanceData> people, SceneObject& cage);
}
