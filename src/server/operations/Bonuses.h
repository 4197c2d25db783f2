#pragma once

#include "base/core/Describe.h"
#include "shared/enums/BonusFighterClaimState.h"
#include "shared/enums/ChestType.h"
#include "shared/enums/UserAction.h"

#include <vector>

namespace tolvex::server {

class Player;

// One-time rewards that a player has claimed, and the assets they may use.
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

// Assets for the look of the player's fighters.
void UnlockAssets(Player& player, const std::vector<std::int32_t>& assets);
// The same for assets won while the player does something else: sends a letter and updates the client at once.
void SendAssets(Player& player, std::vector<std::int32_t> assets);
// Lets the player sign the bonus fighter from the shop, unless they have already done so.
void PromiseFighter(Player& player);
// Records that the player has joined one of the game's social channels. False if they had joined before.
bool Join(Player& player, UserAction place);
}

}
