#pragma once

#include "base/core/Describe.h"
#include "base/core/Enumeration.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

// What the partner who pays for advertisements and those who show them tell each other, as JSON.

ENUMERATION(AdvertisementRefusal, std::int32_t, None = 0, NothingToShow = 204, UnknownUnit = 400, NotWatched = 409,
            NoConnection = 1000);

// One page, to be shown once.
struct Advertisement {
    std::string Number; // nobody can guess it
    std::string Page;   // its template in GUI/Advertisements
    std::int32_t Seconds = 0;
    std::int32_t LoadingMilliseconds = 0;
    double Revenue = 0; // in dollars
    std::string Precision;
    std::string Network;

    DESCRIBED(Advertisement)
};

// POST Advertisements/<step>: Load, Begin when it is on the screen, End when it has been watched to its end, and Visit when
// the player wants to see more of it.
struct AdvertisementRequest {
    std::string Unit;      // for which one is loaded
    std::string Number;    // of the one that the step is about
    std::string Placement; // a VideoAd, by its name

    DESCRIBED(AdvertisementRequest)
};

struct AdvertisementAnswer {
    AdvertisementRefusal Refusal{};
    tolvex::Advertisement Advertisement;

    DESCRIBED(AdvertisementAnswer)
};

// The same for surveys. Texts are named by their terms below Survey/.
struct SurveyQuestion {
    std::string Name;
    std::int32_t Answers = 0;

    DESCRIBED(SurveyQuestion)
};

// POST Surveys/<step>: Open, and Finish with the answers from 1; 0 for a question that was left out.
struct SurveyRequest {
    std::vector<std::int32_t> Answers;

    DESCRIBED(SurveyRequest)
};

struct SurveyAnswer {
    std::vector<SurveyQuestion> Questions; // none when there is no survey just now
    std::int32_t Percentage = 0;           // that was answered

    DESCRIBED(SurveyAnswer)
};

}
