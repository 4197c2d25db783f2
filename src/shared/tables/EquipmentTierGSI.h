#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

// The effects of a gym equipment tier on trainings and on the gym's stash.
struct EquipmentTierGRSI : GridRowStorageItem {
    DESCRIBED(EquipmentTierGRSI)

    std::int32_t Tier = 0;
    std::int32_t TrainingTimeSeconds = 0;              // of one training
    std::int32_t MaxSkillPoints = 0;                   // the maximum skill points that it can train
    OrderedMap<std::int16_t, std::int32_t> SkillBonus; // key: required skill points, value: extra points per training
    std::int32_t UpgradeTimeSeconds = 0;               // duration of the upgrade to this tier
    std::int32_t UpgradeCost = 0;                      // price of skipping that time
    double Cash = 0;
    double FocusPoints = 0;
    double RerollTokens = 0;
    double CommonDisciplinePoints = 0;
    double EpicDisciplinePoints = 0;
    double LegendaryDisciplinePoints = 0;

    void Override(const CohortOverrideGRSI& change);
    // The price of skipping the remaining time of an upgrade.
    std::int32_t GetUpgradeCost(TimeSpan timeRemaining) const;
};

class EquipmentTierGSI : public ByteStaticGSI<StorageKeyType::EquipmentTiers, EquipmentTierGRSI> {};

}
