#pragma once

#include "base/core/Enumeration.h"
#include "client/gym/GymGrid.h"
#include "shared/messages/Gym.h"
#include "shared/tables/ItemGSI.h"

#include <memory>

namespace tolvex {

ENUMERATION(GymItemState, std::int32_t, Free = 0, InTraining = 1, Upgrading = 2);

// Bought equipment or decoration, in the gym or in storage.
class GymBoughtItem {
public:
    explicit GymBoughtItem(Record<GymItemDTO> record) : record(std::move(record)) {}

    std::int64_t BoughtID() const { return record->Id; }
    std::int16_t ID() const { return record->StorageItemId; } // row ID in the item table
    RowPointer<tolvex::ItemGRSI> ItemGRSI() const;            // null if this version doesn't know the item
    std::string DisplayName() const;
    std::int32_t Tier() const;
    bool IsDecoration() const; // not used for training

    bool IsOnGym() const { return Spot().has_value(); }
    std::optional<GymSpot> Spot() const; // nothing if the item is in storage

    // A finished upgrade or training counts until the player collects it.
    GymItemState State() const;
    bool GymItemStateIsFree() const { return State() == GymItemState::Free; }

    bool ReachedMaximumTier() const;
    bool CanUpgrade() const;                                                    // and the player's gyms allow it
    std::optional<std::int32_t> ReadyDate() const { return record->ReadyDate; } // when an upgrade ends
    bool HasFinishedUpgrading() const;
    // Duration of the upgrade to this tier, in whole seconds.
    std::int32_t UpgradeTimeForThisTier() const;
    // The price to finish the running upgrade now.
    ItemIdCount GetUpgradeCostDependingOnRemainingTime() const;

    // Earned since the last collection. AllPrestige adds what was left then.
    std::int32_t StackedPrestige() const;
    std::int32_t AllPrestige() const { return StackedPrestige() + record->UnCollectedPrestige; }
    std::optional<DateTime> HoldsNoMorePrestigeAt() const; // nothing if the item earns none

    void Update(Record<GymItemDTO> changed) { record = std::move(changed); }

private:
    Record<GymItemDTO> record;
};

using GymItemPointer = std::shared_ptr<GymBoughtItem>;

}
