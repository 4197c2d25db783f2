#pragma once

#include "base/core/Event.h"

#include <optional>
#include <string>

namespace tolvex {

struct SurveyResult {
    std::optional<std::int32_t> rewardAmount; // how much of it was answered, in per cent
    std::string error;                        // empty when it went well
};

// What the game asks of the partner who makes surveys.
class ISurveyLibrary {
public:
    virtual ~ISurveyLibrary() = default;

    Event<const SurveyResult&> onSurveyCompleted;

    virtual void HaveSurveys(const Delegate<bool>& done) = 0;
    virtual void ShowSurvey() = 0;
};

}
