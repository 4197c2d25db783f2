#pragma once

#include "base/core/Enumeration.h"
#include "client/gym/GymGrid.h"
#include "shared/messages/Gym.h"
#include "shared/tables/ItemGSI.h"

#include <memory>

namespace tolvex {

ENUMERATION(GymItemState, std::int32_t, Free = 0, InTraining = 1, Upgrading = 2);

// A piece of equipment or decoration that the player has bought, on the gym's floor or in its store room.
class GymBoughtItem {
public:
    explicit GymBoughtItem(Record<GymItemDTO> record) : record(std::move(record)) {}

    std::int64_t BoughtID() const { return record->Id; }
    std::int16_t ID() const { return record->StorageItemId; } // its row in the table of items
    RowPointer<tolvex::ItemGRSI> ItemGRSI() const;            // null for one that this version does not know
    std::string DisplayName() const;
    std::int32_t Tier() const;
    bool IsDecoration() const; // nobody trains on it

    bool IsOnGym() const { return Spot().has_value(); }
    std::optional<GymSpot> Spot() const;                                           // nothing in the store room
    bool IsBlocked() const { return IsOnGym() && !record->HasEntranceConnection; } // nobody gets there from the door

    // An upgrade that is over still counts until the player has collected it, and so does a training.
    GymItemState State() const;
    bool GymItemStateIsFree() const { return State() == GymItemState::Free; }

    bool ReachedMaximumTier() const;
    bool CanUpgrade() const;                                                    // as far as his gyms allow it
    std::optional<std::int32_t> ReadyDate() const { return record->ReadyDate; } // of an upgrade
    bool HasFinishedUpgrading() const;
    // Whole seconds, of the upgrade that led to this tier.
    std::int32_t UpgradeTimeForThisTier() const;
    // To have the running upgrade at once.
    ItemIdCount GetUpgradeCostDependingOnRemainingTime() const;

    // Since it was last collected, and with what was left then.
    std::int32_t StackedPrestige() const;
    std::int32_t AllPrestige() const { return StackedPrestige() + record->UnCollectedPrestige; }
    std::optional<DateTime> HoldsNoMorePrestigeAt() const; // nothing for one that earns none

    void Update(Record<GymItemDTO> changed) { record = std::move(changed); }

private:
    Record<GymItemDTO> record;
};

using GymItemPointer = std::shared_ptr<GymBoughtItem>;

}
