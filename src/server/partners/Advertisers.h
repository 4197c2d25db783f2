#pragma once

#include "base/core/Describe.h"
#include "server/foundation/Player.h"
#include "shared/enums/VideoAd.h"

#include <optional>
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

struct AdvertisersState {
    std::int32_t Loads = 0;
    std::vector<Impression> Impressions; // not rewarded yet
    std::int32_t ShownSinceOffer = 0;    // advertisements shown since the last offer to remove them
    std::int32_t VisitedOn = 0;          // the day of the last visit to an advertiser's page
    std::int32_t SurveyedOn = 0;         // the day of the last survey
    std::int32_t SurveyPercentage = 0;   // not rewarded yet

    DESCRIBED(AdvertisersState)
};

// Stands for the partners who pay for advertisements and surveys. They report what a player really watched and
// answered, so the client isn't trusted.
namespace Advertisers {

// True if the player watched an advertisement for this placement to its end. Each view counts once.
bool TakeWatched(Player& player, VideoAd placement);
std::vector<VideoAd> AllWatched(Player& player);
// The result of the last survey in per cent, returned once; empty without a survey.
std::optional<std::int32_t> TakeSurvey(Player& player);

}

}
