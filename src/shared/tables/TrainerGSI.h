/*
 * Declares the trainer rows, their grid and the calculations on them. Texts are looked up by
 * LocKey when asked for, and the nationality is kept as an id and resolved through its own grid.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/rules/ManagerPerksHelper.h"

namespace tolvex {

// A forward declaration is enough here, because the row only returns a pointer to it.
struct NationalityGRSI;

struct TrainerGRSI : GridRowStorageItem {
    DESCRIBED(TrainerGRSI)

    std::string LocKey;
    std::uint8_t NationalityId = 0;
    bool IsCoach = false;
    std::vector<std::uint8_t> TrainingTypeIds;
    OrderedMap<std::uint8_t, std::int16_t> TrainingSkillIdPoint; // by skill, the maximum that the trainer can teach
    ItemIdCounts Price;
    ItemIdCounts TrainingFee;
    std::int16_t Popularity = 0;
    std::uint8_t TrainingPoints = 0;
    std::uint8_t Tier = 0;
    std::uint8_t Age = 0;
    // Starts as false, and a cohort override can switch it.
    bool Enabled = false;
    std::int32_t BackgroundId = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string NameEN() const { return LocaliseEN(LocKey, "Name"); }
    std::string Biography() const { return Localise(LocKey, "Biography"); }

    void Override(const CohortOverrideGRSI& change);

    // The method has the same name as the type, so the return type needs its namespace to be found
    // inside the struct.
    RowPointer<tolvex::NationalityGRSI> NationalityGRSI() const;
};

class TrainerGSI : public ShortStaticGSI<StorageKeyType::Trainers, TrainerGRSI> {};

namespace TrainerGRSIExt {

// The sum of the points in TrainingSkillIdPoint over all skills; 0 without skills.
std::int32_t GetTotalSkillPoint(const TrainerGRSI& trainer);
// The price after the player's discount.
ItemIdCounts GetPrice(const TrainerGRSI& trainer, const PerkLevels& perkLevels);
// The refund for dismissing the trainer.
ItemIdCounts GetRefund(const TrainerGRSI& trainer);

}

}
