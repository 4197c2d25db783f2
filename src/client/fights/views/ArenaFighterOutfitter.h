#pragma once

#include "base/engine/SceneObject.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Creates a fighter in their own clothes. Fighters without gloves get those of their corner: red on the left, blue on
// the right, like the health bars. Clothes that `beside` wears too are replaced by others.
SceneObject* OutfitFighter(const FighterInfo& fighter, bool isLeft, SceneObject& parent,
                           const FighterInfo* beside = nullptr);

// Places spectators behind the two fighters, where they hang on the fence of an eight-sided cage and shout. Other
// spectators fill the remaining places.
void OutfitSpectators(std::vector<AppearanceData> people, SceneObject& cage);
}
