#pragma once

#include "base/core/OrderedMap.h"
#include "server/Player.h"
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
    std::vector<float> Ecpms; // what his advertisements have earned for a thousand views
    AdPerkViews PerkViews;
    std::int32_t PerksSince = 0;
    // Paid while he was away, and not told yet.
    std::vector<IronSourceOfferwallCommissionDTO> Commissions;

    DESCRIBED(AdvertisingState)
};

namespace Advertising {

// He takes the reward for an advertisement that he has watched for this placement. Refuses when he has watched none, or
// has had all of today's.
void Redeem(Player& player, VideoAd placement, CustomErrorCode refusal);
// Some things cost a look at an advertisement only for players who have never paid and whose advertisements earn little;
// others have them for nothing.
bool PaysByWatching(Player& player);
// Those of the perks for advertisements that he has; none when their time is over.
AdPerkViews PerksOf(Player& player);
// A partner has paid him for something that he did there.
void PayCommission(Player& player, const ItemIdCounts& items);

}

}
