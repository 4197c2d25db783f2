#pragma once

#include "base/core/Enumeration.h"

#include <map>

namespace tolvex {

ENUMERATION(TournamentRequirement, std::int32_t, LEVEL = 0, RANK = 1, CASHFEE = 2, PRESTIGEFEE = 3,
            PRESTIGETRESHOLD = 4, WEIGHTCLASS = 5);

// What a fighter lacks for a tournament, and how much of it.
struct RequirementComparison {
    std::map<TournamentRequirement, float> failedRequirements;

    bool IsEligible() const { return failedRequirements.empty(); }
};

}
