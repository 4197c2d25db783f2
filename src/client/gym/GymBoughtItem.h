#pragma once

#include "client/gym/GymGrid.h"
#include "shared/messages/Gym.h"

#include <memory>

namespace tolvex {

// A piece of equipment or decoration that the player has bought, on the gym's floor or in its store room.
class GymBoughtItem {
public:
    explicit GymBoughtItem(Record<GymItemDTO> record) : record(std::move(record)) {}

    std::int64_t BoughtID() const { return record->Id; }
    std::int16_t ID() const { return record->StorageItemId; }                   // its row in the table of items
    std::optional<std::int32_t> ReadyDate() const { return record->ReadyDate; } // of an upgrade
    bool IsOnGym() const { return record->PositionX.has_value(); }
    std::optional<GymSpot> Spot() const; // nothing in the store room
    bool IsDecoration() const;           // nobody trains on it
    bool ReachedMaximumTier() const;

    void Update(Record<GymItemDTO> changed) { record = std::move(changed); }

private:
    Record<GymItemDTO> record;
};

using GymItemPointer = std::shared_ptr<GymBoughtItem>;

}
