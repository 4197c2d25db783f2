#pragma once

#include "base/engine/SceneObject.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Makes the one who fights, with the gloves of his corner. Beside somebody in the same clothes he wears those of his corner,
// so that nobody mistakes one for the other.
SceneObject* OutfitFighter(const FighterInfo& fighter, bool isRedCorner, SceneObject& parent,
                           const FighterInfo* beside = nullptr);

// They hang on the fence of an eight-sided cage, behind the two who fight, and shout. Others take the places that are left.
void OutfitSpectators(std::vector<AppearanceData> people, SceneObject& cage);
}
