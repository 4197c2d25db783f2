/*
 * Gathers VIP points, manager perk levels and advertised perks into one value, computed anew on
 * each call.
 */
#include "server/player/Vip.h"

#include "server/player/Advertising.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Wallet.h"

namespace tolvex::server {

PlayerPerks PerksOf(Player& player) {
    return {.VipPoints = Wallet::Count(player, CurrencyType::VipPoints),
            .Manager = Perks::LevelsOf(player),
            .Advertised = Advertising::PerksOf(player)};
}

}
