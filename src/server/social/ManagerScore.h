#pragma once

#include "base/core/OrderedMap.h"
#include "server/foundation/Player.h"
#include "shared/enums/ManagerScoreFactors.h"

namespace tolvex::server {

// A manager's total score, which ranks them and is saved like a currency. For server-made managers, see Career.
class ManagerScore {
public:
    static ManagerScore Of(Player& player);
    // Recalculates the score, tells the player if it has changed, and returns the difference.
    static std::int32_t Tell(Player& player);

    // By factor, including those without points.
    const OrderedMap<std::uint8_t, std::int32_t>& Points() const { return points; }
    std::int32_t Sum() const;

private:
    ManagerScore();
    void Count(ManagerScoreFactors factor, double reached);

    OrderedMap<std::uint8_t, std::int32_t> points;
};

}
