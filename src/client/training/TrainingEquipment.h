#pragma once

#include "client/gym/GymBoughtItem.h"
#include "shared/tables/EquipmentTierGSI.h"

#include <optional>
#include <vector>

namespace tolvex {

class TrainingSkill;

// One kind of equipment of one tier, with all pieces that the player owns. The pieces are read on each call, so they
// are always current.
class TrainingEquipment {
public:
    explicit TrainingEquipment(std::int16_t storageId);

    // Equipment for a skill that the player owns.
    static std::vector<TrainingEquipment> OwnedFor(const TrainingSkill& skill);

    std::int16_t StorageID() const { return storageId; }
    const ItemGRSI& Row() const { return *row; }
    std::string Name() const { return row->DisplayName(); }
    std::int32_t Tier() const { return row->Tier; }
    double TrainingTimeReductionPercent() const { return row->TrainingTimeReduce; }
    // The skill limits of this tier and of the next one. Both are equal when there is no next tier.
    std::int32_t MaxSkillCap() const { return tier->MaxSkillPoints; }
    std::int32_t NextTierMaxSkillCap() const { return nextTierMaxSkillCap; }
    const EquipmentTierGRSI& TierRow() const { return *tier; }
    std::int32_t GetPointsAdded(const TrainingSkill& skill) const;

    bool IsOwned() const { return !Pieces().empty(); }
    bool AreAnyPlaced() const;
    bool CanBeAnyPlaced() const { return FirstStored() != nullptr; }
    bool AreAnyAvailable(bool needsToBePlaced) const;
    bool IsUsable(const TrainingSkill& skill) const;
    // Placed in the gym and not in use; null when there is none.
    GymItemPointer FirstFree() const;
    GymItemPointer FirstStored() const;
    // In use by a fighter, or being upgraded.
    GymItemPointer FirstInUse() const;
    bool IsItemUnderUpgrading() const;
    // The player has reached the limit for this equipment, across all tiers.
    bool HasAllThatCanBeOwned() const;

private:
    std::vector<GymItemPointer> Pieces() const;

    std::int16_t storageId;
    RowPointer<ItemGRSI> row;
    RowPointer<EquipmentTierGRSI> tier;
    std::int32_t nextTierMaxSkillCap;
};

}
