#pragma once

#include "client/partners/ads/ISurveyLibrary.h"
#include "shared/messages/Advertisements.h"

namespace tolvex {

// The data for the survey window: the questions, and the callback for the answers (0: not answered).
struct SurveyToAsk {
    std::vector<SurveyQuestion> questions;
    Delegate<const std::vector<std::int32_t>&> answered;
};

class SurveyLibrary : public ISurveyLibrary, public Trackable {
public:
    void HaveSurveys(const Delegate<bool>& done) override;
    void ShowSurvey() override;

private:
    void Finish(const std::vector<std::int32_t>& answers);

    std::vector<SurveyQuestion> questions;
    std::vector<std::int32_t> given;
};

}
