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
HOOK(ChapterToUnlockBaseStats, quests, std::int32_t());

// An animated fighter who trains on a machine. Null when there is no such machine.
HOOK(ShowFighterAtWork, gym,
     void(const std::shared_ptr<FighterInfo>&, std::int16_t itemId, std::uint8_t trainingType,
          const Delegate<SceneObject*>&));
// For trainings with a partner: fixes the variation, from 0 for the first to 1 for the last.
HOOK(ShowTrainingVariation, gym, void(SceneObject& item, float variation));
// Moves a machine from storage to the next free place. Reports whether it was placed or there was no room.
HOOK(PutUpInGym, gym, void(std::int64_t boughtItemId, const Delegate<bool>&));
// Called after the player has seen that a training raised a fighter's level.
HOOK(OfferAfterLevelUp, shop, void());

}
