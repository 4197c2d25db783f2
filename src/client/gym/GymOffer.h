#pragma once

#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"

#include <string>
#include <vector>

namespace tolvex {

// A gym that the player can buy or move to.
class GymOffer {
public:
    explicit GymOffer(std::uint8_t id);
    // In the shop's order.
    static std::vector<std::uint8_t> All();

    std::uint8_t ID() const { return id; }
    const RowPointer<GymTypeGRSI>& Row() const { return row; }
    RowPointer<GymTierGRSI> TierRow() const { return row->GymTierGRSI(); }
    bool IsOwned() const;
    bool IsCurrent() const;
    // Missing requirements, one per line; empty if the player can buy it.
    std::vector<std::string> Requirements() const;
    bool IsLocked() const { return !IsOwned() && !Requirements().empty(); }
    ItemIdCounts Price() const; // for this player

private:
    std::uint8_t id;
    RowPointer<GymTypeGRSI> row;
};

}
