#pragma once

#include "base/core/Moment.h"

namespace tolvex {

struct LoginBatchResponse;

// The order in which features handle a moment.
enum class FeatureStage { Gym, Training, Player, Fighters, Fights, Quests, Events, Social, Shop, Partners, Hub };

MOMENT(GameStarts, FeatureStage);
// The player's state begins to arrive.
MOMENT(InitializeControllers, FeatureStage);
// The player's state is complete.
MOMENT(LoginBatchReceived, FeatureStage, const LoginBatchResponse&);

}
