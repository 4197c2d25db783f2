#pragma once

#include "base/engine/SceneObject.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Makes the one who fights: his body, in the colours of his corner.
SceneObject* OutfitFighter(const FighterInfo& fighter, bool isRedCorner, SceneObject* parent);

}
