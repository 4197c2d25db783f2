/*
 * Works out the stamina and time that a training takes at a number of skill points. FindApplicable
 * picks the row from the cohorts' grid, then the cohort overrides supply the value for that row.
 * Time is also scaled by TimeFactor, and the function in TrainingCostGRSIExt takes off the
 * player's perk last.
 */
#include "shared/tables/TrainingCostGSI.h"

#include "base/core/Numbers.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

namespace {

// Fighters with few skill points have shorter trainings.
double TimeFactor(int skillpoints) {
    using enum ConfigTypes;
    const auto points = static_cast<float>(skillpoints);
    // The limits must rise from low to high, since the first match wins, and each limit is
    // exclusive. With limits of 10, 20 and 30, 20 points get the high level multiplier and 30
    // points get the full time.
    if (points < ConfigHelper::Get(training_time_lowlevel)) return ConfigHelper::Get(training_time_lowlevel_multiplier);
    if (points < ConfigHelper::Get(training_time_midlevel)) return ConfigHelper::Get(training_time_midlevel_multiplier);
    if (points < ConfigHelper::Get(training_time_highlevel))
        return ConfigHelper::Get(training_time_highlevel_multiplier);
    return 1;
}

}

DESCRIBE(TrainingCostGRSI) {
    MEMBER(0, Skillpoints);
    MEMBER(1, StaminaCost);
    MEMBER(2, TrainingTime);
}
GRID(TrainingCostGSI);

void TrainingCostGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Skillpoints") Skillpoints = change.IntValue();
    if (change.Property == "StaminaCost") StaminaCost = change.IntValue();
    // TrainingTime is a double, so it takes Value as it is, while the other two take the integer.
    if (change.Property == "TrainingTime") TrainingTime = change.Value;
}

RowPointer<TrainingCostGRSI> TrainingCostGSI::FindApplicable(int skillpoints, const Cohorts& cohorts) const {
    RowPointer<TrainingCostGRSI> applicable;
    for (const auto& [key, row] : Storage()->GetGrid<TrainingCostGSI>(cohorts)->Values()) {
        // Stopping here relies on the rows being iterated by rising Skillpoints. With rows at 0,
        // 100 and 250, 180 points stop at the third row and keep the second.
        if (skillpoints < row->Skillpoints) break;
        applicable = row;
    }
    return applicable;
}

std::int32_t TrainingCostGSI::GetCost(int skillpoints, const Cohorts& cohorts) const {
    const auto row = FindApplicable(skillpoints, cohorts);
    if (!row) return 0;
    // The override is addressed by table, row key and property name, and the row's own cost is
    // passed along with them.
    return Numbers::ToInt32(GetGrid<CohortOverrideGSI>()->GetValue(cohorts, Table, std::to_string(row->InnerKey()),
                                                                   row->StaminaCost, "StaminaCost"));
}

double TrainingCostGSI::GetTrainingTime(int skillpoints, const Cohorts& cohorts) const {
    const auto row = FindApplicable(skillpoints, cohorts);
    if (!row) return 0;
    // The factor applies to the value after overrides: 60 minutes with a multiplier of 0.5 become
    // 30.
    return TimeFactor(skillpoints) * GetGrid<CohortOverrideGSI>()->GetValue(cohorts, Table,
                                                                            std::to_string(row->InnerKey()),
                                                                            row->TrainingTime, "TrainingTime");
}

double TrainingCostGRSIExt::GetTrainingTime(int skillpoints, const Cohorts& cohorts, const PerkLevels& perkLevels) {
    // With a perk modifier of 0.1, 30 minutes become 27.
    return Storage::GetGrid<TrainingCostGSI>()->GetTrainingTime(skillpoints, cohorts) *
           (1 - ManagerPerksHelper::GetPerkLevelModifier(perkLevels, ManagerPerks::perk_coaching_experience3));
}
}
