#pragma once

#include "base/core/OrderedMap.h"
#include "server/foundation/Player.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/VideoAd.h"
#include "shared/messages/Advertising.h"
#include "shared/rules/PlayerPerks.h"

#include <string>
#include <vector>

namespace tolvex::server {

struct Impression {
    std::string Number;
    VideoAd Placement{};
    std::int32_t Seconds = 0;
    std::int32_t BegunAt = 0; // in seconds since 2000
    std::int32_t EndedAt = 0;

    DESCRIBED(Impression)
};

// Reports about a player by the partners who pay for advertisements and surveys.
struct AdvertisersState {
    std::int32_t Loads = 0;
    std::vector<Impression> Impressions; // not rewarded yet
    std::int32_t ShownSinceOffer = 0;    // advertisements shown since the last offer to remove them
    std::int32_t VisitedOn = 0;          // the day of the last visit to an advertiser's page
    std::int32_t SurveyedOn = 0;         // the day of the last survey
    std::int32_t SurveyPercentage = 0;   // not rewarded yet

    DESCRIBED(AdvertisersState)
};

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
void CountView(Player& player, VideoAd placement);
// How many more views can be rewarded for each placement, and where the player has already watched one.
RecordList<AdImpressionDTO> Allowances(Player& player);

// When the time limit of the player's perks is over; far away without one.
std::int32_t EndOfPerks(Player& player);
// Whether the player can get perks for watching advertisements, and their time limit isn't over.
bool OffersPerks(Player& player);
// The active perks from advertisements; none after their time limit.
AdPerkViews PerksOf(Player& player);

}

}
