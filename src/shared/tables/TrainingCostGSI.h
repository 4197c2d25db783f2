#pragma once

#include "shared/data/GridKinds.h"
#include "shared/rules/ManagerPerksHelper.h"

namespace tolvex {

// The costs of a training, starting at a number of skill points.
struct TrainingCostGRSI : GridRowStorageItem {
    DESCRIBED(TrainingCostGRSI)

    std::int32_t Skillpoints = 0;
    std::int32_t StaminaCost = 0;
    double TrainingTime = 0; // minutes

    void Override(const CohortOverrideGRSI& change);
};

class TrainingCostGSI : public ShortStaticGSI<StorageKeyType::TrainingCosts, TrainingCostGRSI> {
public:
    // In stamina; 0 below the first row.
    std::int32_t GetCost(int skillpoints, const Cohorts& cohorts) const;
    // In minutes; 0 below the first row.
    double GetTrainingTime(int skillpoints, const Cohorts& cohorts) const;

private:
    RowPointer<TrainingCostGRSI> FindApplicable(int skillpoints, const Cohorts& cohorts) const;
};

namespace TrainingCostGRSIExt {

// In minutes, reduced by the player's perk.
double GetTrainingTime(int skillpoints, const Cohorts& cohorts, const PerkLevels& perkLevels);
}

}
