#pragma once

#include "base/core/Hooks.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/CurrencyData.h"

#include <optional>

namespace tolvex {

// A fight against the boss of a whole team, with a limited number of tries.
struct BossFightOffer {
    CurrencyData price;
    std::int32_t left = 0; // tries left today
};
HOOK(BossFightHeld, social, void()); // uses up one try
HOOK(NextTryAgainstBoss, social, std::optional<BossFightOffer>(std::int64_t bossId)); // empty for a defeated boss
HOOK(FightBossAgain, social, void(const FighterPointer& fighter));

}
