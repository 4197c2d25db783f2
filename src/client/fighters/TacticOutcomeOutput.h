#pragma once

#include "base/core/Event.h"
#include "shared/enums/TacticEffectGroup.h"

#include <algorithm>
#include <map>
#include <string>
#include <utility>

namespace tolvex {

// A bar that shows the combined effect of all tactics on one aspect of the fight.
class TacticOutcomeOutput {
public:
    TacticOutcomeOutput(TacticEffectGroup id, std::string name, std::int8_t lowest, std::int8_t highest)
        : ID(id), OutcomeOutputName(std::move(name)), lowestValue(lowest), highestValue(highest) {}

    const TacticEffectGroup ID;
    const std::string OutcomeOutputName;
    Event<float> OnModified; // with the new fill value

    // Replaces the previous value of the same tactic.
    void Modify(std::uint8_t sender, std::int8_t value) {
        modifiers[sender] = value;
        OnModified(GetFillValue());
    }
    // From 0 to 1.
    float GetFillValue() const {
        if (lowestValue == highestValue) return 0;
        int sum = 0;
        for (const auto& [sender, value] : modifiers)
            sum += value;
        return std::clamp(static_cast<float>(sum - lowestValue) / static_cast<float>(highestValue - lowestValue), 0.F,
                          1.F);
    }

private:
    std::int8_t lowestValue;
    std::int8_t highestValue;
    std::map<std::uint8_t, std::int8_t> modifiers;
};

}
