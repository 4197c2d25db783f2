#pragma once

#include "base/core/OrderedMap.h"
#include "server/foundation/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/VideoAd.h"
#include "shared/messages/Advertising.h"
#include "shared/rules/PlayerPerks.h"

#include <vector>

namespace tolvex::server {

struct AdvertisingState {
    std::int32_t Day = 0;
    OrderedMap<std::int16_t, std::int32_t> Today; // rewarded views by placement
    OrderedMap<std::int16_t, std::int32_t> Ever;
    std::vector<float> Ecpms; // earnings of the player's advertisements per thousand views
    AdPerkViews PerkViews;
    std::int32_t PerksSince = 0;
    // Paid while the player was offline, and not reported yet.
    std::vector<IronSourceOfferwallCommissionDTO> Commissions;

    DESCRIBED(AdvertisingState)
};

namespace Advertising {

// Uses up a watched advertisement for this placement and counts the view. Refuses if none was watched or the limit is
// reached.
void Redeem(Player& player, VideoAd placement, CustomErrorCode refusal);
// Some features require an advertisement, but only for players who have never paid and whose advertisements earn
// little. For others they are free.
bool PaysByWatching(Player& player);
// The active perks from advertisements; none after their time limit.
AdPerkViews PerksOf(Player& player);
// Pays the player for a completed offer of a partner.
void PayCommission(Player& player, const ItemIdCounts& items);

}

}
