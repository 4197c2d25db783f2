#pragma once

#include "base/core/Describe.h"
#include "server/Player.h"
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
    std::vector<Impression> Impressions; // that nobody has been rewarded for
    std::int32_t ShownSinceOffer = 0;    // that no offer of the end of all advertisements has stood in for yet
    std::int32_t VisitedOn = 0;          // the day on which he last looked at what somebody sells
    std::int32_t SurveyedOn = 0;         // the day of the last survey
    std::int32_t SurveyPercentage = 0;   // that waits for its reward

    DESCRIBED(AdvertisersState)
};

// Stand for the partners who pay for advertisements and surveys. They know what somebody has really watched and answered,
// and tell the game; his own game is not asked.
namespace Advertisers {

// He has watched one for this placement to its end: it counts once.
bool TakeWatched(Player& player, VideoAd placement);
std::vector<VideoAd> AllWatched(Player& player);
// In per cent, once; nothing without a survey.
std::optional<std::int32_t> TakeSurvey(Player& player);

}

}
