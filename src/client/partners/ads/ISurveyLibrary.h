#pragma once

#include "base/core/Event.h"

#include <optional>
#include <string>

namespace tolvex {

struct SurveyResult {
    std::optional<std::int32_t> rewardAmount; // percentage of the survey that was answered
    std::string error;                        // empty on success
};

// The interface of the partner that makes surveys.
class ISurveyLibrary {
public:
    virtual ~ISurveyLibrary() = default;

    Event<const SurveyResult&> onSurveyCompleted;

    virtual void HaveSurveys(const Delegate<bool>& done) = 0;
    virtual void ShowSurvey() = 0;
};

}
