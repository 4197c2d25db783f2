#pragma once

#include "base/core/Hooks.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/CurrencyData.h"

#include <optional>

namespace tolvex {

// Against the boss of a whole team, which knows how often the player may try.
struct BossFightOffer {
    CurrencyData price;
    std::int32_t left = 0; // tries on this day
};
HOOK(BossFightHeld, social, void()); // one try less
HOOK(NextTryAgainstBoss, social, std::optional<BossFightOffer>(std::int64_t bossId)); // none against a beaten one
HOOK(FightBossAgain, social, void(const FighterPointer& fighter));

}
