#pragma once

#include "base/core/Describe.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/BonusFighterClaimState.h"
#include "shared/enums/ChestType.h"
#include "shared/enums/CurrencyType.h"
#include "shared/enums/UserAction.h"

#include <vector>

namespace tolvex {
struct UserBonusesDTO;
}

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

// Tells all devices of the player what has changed: set the new values in this record.
UserBonusesDTO& Changed(Player& player);

// Assets for the look of the player's fighters.
void UnlockAssets(Player& player, const std::vector<std::int32_t>& assets);
bool Owns(Player& player, std::int32_t asset);
// The price of an asset for this player. A player who wins an asset again gets its price instead.
ItemIdCounts PriceOf(Player& player, std::int32_t asset);
// Gives clothes as a reward, and returns those that the player didn't own yet. For the others, a letter brings the
// player their price.
std::vector<std::int32_t> GiveClothes(Player& player, const std::vector<std::int32_t>& clothes);
// The same for clothes won while the player does something else: also sends a letter about the new ones.
void SendClothes(Player& player, const std::vector<std::int32_t>& clothes);
// Opens all chests that the player can still open with this currency. Gives the clothes, and returns the other contents.
ItemIdCounts OpenEarnedChests(Player& player, CurrencyType earned);
// Lets the player sign the bonus fighter from the shop, unless they have already done so.
void PromiseFighter(Player& player);
void SetBonusFighter(Player& player, BonusFighterClaimState state);
// Records that the player has joined one of the game's social channels. False if they had joined before.
bool Join(Player& player, UserAction place);
}

}
