#pragma once

#include "base/core/Describe.h"
#include "base/core/Enumeration.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

// The JSON messages between the advertising partner and the apps that show its advertisements.

ENUMERATION(AdvertisementRefusal, std::int32_t, None = 0, NothingToShow = 204, UnknownUnit = 400, NotWatched = 409,
            NoConnection = 1000);

// A page that is shown once.
struct Advertisement {
    std::string Number; // a random id that can't be guessed
    std::string Page;   // its template in GUI/Advertisements
    std::int32_t Seconds = 0;
    std::int32_t LoadingMilliseconds = 0;
    double Revenue = 0; // in dollars
    std::string Precision;
    std::string Network;

    DESCRIBED(Advertisement)
};

// POST Advertisements/<step>: Load, Begin when it appears, End when it was watched completely, and Visit when the
// player opens its link.
struct AdvertisementRequest {
    std::string Unit;      // the ad unit to load
    std::string Number;    // the advertisement of this step
    std::string Placement; // the name of a VideoAd

    DESCRIBED(AdvertisementRequest)
};

struct AdvertisementAnswer {
    AdvertisementRefusal Refusal{};
    tolvex::Advertisement Advertisement;

    DESCRIBED(AdvertisementAnswer)
};

// The same for surveys. Texts are identified by their terms below Survey/.
struct SurveyQuestion {
    std::string Name;
    std::int32_t Answers = 0;

    DESCRIBED(SurveyQuestion)
};

// POST Surveys/<step>: Open, or Finish with the answers, which start at 1; 0 for a skipped question.
struct SurveyRequest {
    std::vector<std::int32_t> Answers;

    DESCRIBED(SurveyRequest)
};

struct SurveyAnswer {
    std::vector<SurveyQuestion> Questions; // empty when there is no survey
    std::int32_t Percentage = 0;           // completed part of the survey

    DESCRIBED(SurveyAnswer)
};

}
