#pragma once

#include "shared/data/GridKinds.h"
#include "shared/rules/ManagerPerksHelper.h"

namespace tolvex {

// What a training costs a fighter from a number of skill points on.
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

// In minutes, after what the player's perk saves.
double GetTrainingTime(int skillpoints, const Cohorts& cohorts, const PerkLevels& perkLevels);
}

}
