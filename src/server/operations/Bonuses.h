#pragma once

#include "base/core/Describe.h"
#include "shared/enums/BonusFighterClaimState.h"
#include "shared/enums/ChestType.h"
#include "shared/enums/UserAction.h"

#include <vector>

namespace tolvex::server {

class Player;

// What a player has been given once, and which assets he may use.
struct BonusState {
    std::vector<std::int32_t> ClaimedDailyWebRewards;
    std::vector<std::int32_t> ClaimedGrowthFundRewards;
    std::vector<UserAction> JoinedSocials;
    std::vector<ChestType> OpenedChests;
    std::vector<std::int32_t> UnlockedAssets;
    BonusFighterClaimState BonusFighter{};
    DESCRIBED(BonusState)
};

namespace Bonuses {

// Looks for his fighters.
void UnlockAssets(Player& player, const std::vector<std::int32_t>& assets);
// The same for what comes by itself: a letter tells him, and his game hears of it at once.
void SendAssets(Player& player, std::vector<std::int32_t> assets);
// He may sign the fighter whom the shop has promised, unless he has done so before.
void PromiseFighter(Player& player);
// He belongs to another place of the game's from now on. False when he did already.
bool Join(Player& player, UserAction place);
}

}
