#pragma once

#include "client/gym/GymBoughtItem.h"
#include "shared/tables/EquipmentTierGSI.h"

#include <optional>
#include <vector>

namespace tolvex {

class TrainingSkill;

// One kind of equipment of one tier, with all pieces that the player has of it. They are asked for each time, and so this
// never grows old.
class TrainingEquipment {
public:
    explicit TrainingEquipment(std::int16_t storageId);

    // What the player owns, or what the shop has, for a skill.
    static std::vector<TrainingEquipment> OwnedFor(const TrainingSkill& skill);

    std::int16_t StorageID() const { return storageId; }
    const ItemGRSI& Row() const { return *row; }
    std::string Name() const { return row->DisplayName(); }
    std::int32_t Tier() const { return row->Tier; }
    double TrainingTimeReductionPercent() const { return row->TrainingTimeReduce; }
    // Up to how many points this tier trains, and the next one; the same when there is none.
    std::int32_t MaxSkillCap() const { return tier->MaxSkillPoints; }
    std::int32_t NextTierMaxSkillCap() const { return nextTierMaxSkillCap; }
    // The gym allows no higher tier.
    bool IsMaxedForCurrentGymTier() const;
    const EquipmentTierGRSI& TierRow() const { return *tier; }
    std::int32_t GetPointsAdded(const TrainingSkill& skill) const;

    bool IsOwned() const { return !Pieces().empty(); }
    bool AreAnyPlaced() const;
    bool CanBeAnyPlaced() const { return FirstStored() != nullptr; }
    bool AreAnyAvailable(bool needsToBePlaced) const;
    bool IsUsable(const TrainingSkill& skill) const;
    // Stands in the gym and nobody uses it; null when there is none.
    GymItemPointer FirstFree() const;
    GymItemPointer FirstStored() const;
    // Somebody trains on it, or it is being upgraded.
    GymItemPointer FirstInUse() const;
    bool IsItemUnderUpgrading() const;
    // He may have no more of them, whatever their tier.
    bool HasAllThatCanBeOwned() const;

private:
    std::vector<GymItemPointer> Pieces() const;

    std::int16_t storageId;
    RowPointer<ItemGRSI> row;
    RowPointer<EquipmentTierGRSI> tier;
    std::int32_t nextTierMaxSkillCap;
};

}
