#pragma once

#include "base/core/CustomDate.h"
#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/AdPerkRewardType.h"
#include "shared/enums/VipRewardType.h"
#include "shared/rules/ManagerPerksHelper.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"

namespace tolvex {

// How many advertisements somebody has watched for each perk of AdPerksGSI.
using AdPerkViews = OrderedMap<std::int32_t, std::int32_t>;

// What betters a player's gym and fighters beside what he owns. Client and server ask here, so that both reckon alike.
struct PlayerPerks {
    std::int32_t VipPoints = 0;
    PerkLevels Manager;
    AdPerkViews Advertised; // none before their time and after it

    // Places in the roster, points or percent, as the kind has it; 0 when nothing gives him any.
    double ValueOf(VipRewardType kind) const;
    StaminaBonuses ForStamina() const;
    // How many times as much he gains by perks for advertisements.
    double AdvertisedGain(AdPerkRewardType type) const;

    // What everybody has on the days of an event, by the row of its perk: how many times as much he gains, and what he pays.
    static float GainDuringEvent(std::int32_t perk, DateTime now = CustomDate::ServerNow());
    static ItemIdCounts PriceDuringEvent(std::int32_t perk, const ItemIdCounts& price,
                                         DateTime now = CustomDate::ServerNow());

    // A reward for a fight, with the cash that one of the manager's perks adds and the prestige of another, and with what
    // events add on their days.
    ItemIdCounts OfFight(const ItemIdCounts& reward, ManagerPerks perk) const;
    // How much more coins a beaten boss of the team is worth, in percent.
    double MoreTeamCoins() const;
};

}
