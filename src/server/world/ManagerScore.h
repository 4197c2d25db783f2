#pragma once

#include "base/core/OrderedMap.h"
#include "server/Player.h"
#include "shared/enums/ManagerScoreFactors.h"

namespace tolvex::server {

// One number for all that a manager has reached. He owns it like a currency, and by it managers are ranked; of those whom
// the server made up, see Career.
class ManagerScore {
public:
    static ManagerScore Of(Player& player);
    // Counts it anew and, when it is another one, tells the player. Answers with the difference.
    static std::int32_t Tell(Player& player);

    // By factor, also those that have brought him nothing yet.
    const OrderedMap<std::uint8_t, std::int32_t>& Points() const { return points; }
    std::int32_t Sum() const;

private:
    ManagerScore();
    void Count(ManagerScoreFactors factor, double reached);

    OrderedMap<std::uint8_t, std::int32_t> points;
};

}
