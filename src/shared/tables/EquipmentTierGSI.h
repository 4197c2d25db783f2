#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

// What gym equipment of a tier does for trainings and gives to the gym's stash.
struct EquipmentTierGRSI : GridRowStorageItem {
    DESCRIBED(EquipmentTierGRSI)

    std::int32_t Tier = 0;
    std::int32_t TrainingTimeSeconds = 0;              // of one training
    std::int32_t MaxSkillPoints = 0;                   // as far as it trains
    OrderedMap<std::int16_t, std::int32_t> SkillBonus; // by skill
    std::int32_t UpgradeTimeSeconds = 0;               // to this tier
    std::int32_t UpgradeCost = 0;                      // of skipping that time
    double Cash = 0;
    double FocusPoints = 0;
    double RerollTokens = 0;
    double CommonDisciplinePoints = 0;
    double EpicDisciplinePoints = 0;
    double LegendaryDisciplinePoints = 0;

    void Override(const CohortOverrideGRSI& change);
    // What skipping the rest of an upgrade costs.
    std::int32_t GetUpgradeCost(TimeSpan timeRemaining) const;
};

class EquipmentTierGSI : public ByteStaticGSI<StorageKeyType::EquipmentTiers, EquipmentTierGRSI> {};

}
