#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "shared/enums/TeamVsTeamPhase.h"

#include <cstdint>
#include <memory>

namespace tolvex {

class FighterInfo;
class SceneObject;

HOOK(CurrentTeamVsTeamPhase, seasons, TeamVsTeamPhase());

// A fighter at a machine as he trains on it, with all that moves. Null when there is no such machine.
HOOK(ShowFighterAtWork, gym,
     void(const std::shared_ptr<FighterInfo>&, std::int16_t itemId, std::uint8_t trainingType,
          const Delegate<SceneObject*>&));
// Where two train together, keeps them at one of the ways that this training has: from 0 for the first to 1 for the last.
HOOK(ShowTrainingVariation, gym, void(SceneObject& item, float variation));
// Takes a machine out of the store room to the next free place; tells when it stands there, or that there is no room.
HOOK(PutUpInGym, gym, void(std::int64_t boughtItemId, const Delegate<bool>&));
// A training has taken a fighter to his next level, and the player has seen it.
HOOK(OfferAfterLevelUp, shop, void());

}
