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

// How many advertisements a player has watched for each perk of AdPerksGSI.
using AdPerkViews = OrderedMap<std::int32_t, std::int32_t>;

// All bonuses for a player's gym and fighters, apart from items. Client and server share this, so that both get the
// same results.
struct PlayerPerks {
    std::int32_t VipPoints = 0;
    PerkLevels Manager;
    AdPerkViews Advertised; // empty before the perk starts and after it ends

    // Roster places, points or percent, depending on the kind; 0 if the player has no such reward.
    double ValueOf(VipRewardType kind) const;
    StaminaBonuses ForStamina() const;
    // The factor from advertisement perks.
    double AdvertisedGain(AdPerkRewardType type) const;

    // Event bonuses for all players, by the perk's table row: the factor for gains, and the reduced price.
    static float GainDuringEvent(std::int32_t perk, DateTime now = CustomDate::ServerNow());
    static ItemIdCounts PriceDuringEvent(std::int32_t perk, const ItemIdCounts& price,
                                         DateTime now = CustomDate::ServerNow());

    // The reward of a fight, including bonuses for cash and prestige from the manager's perks and from events.
    ItemIdCounts OfFight(const ItemIdCounts& reward, ManagerPerks perk, DateTime when = CustomDate::ServerNow()) const;
    // The bonus for coins from a defeated team boss, in percent.
    double MoreTeamCoins() const;
};

}
