#pragma once

#include "base/core/Moment.h"

namespace tolvex {

struct LoginBatchResponse;

// The order in which features take their part.
enum class FeatureStage { Gym, Training, Player, Fighters, Fights, Quests, Events, Social, Shop, Partners, Hub };

MOMENT(GameStarts, FeatureStage);
// The player's state begins to arrive.
MOMENT(InitializeControllers, FeatureStage);
// The last of it has arrived.
MOMENT(LoginBatchReceived, FeatureStage, const LoginBatchResponse&);

}
