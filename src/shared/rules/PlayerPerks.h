#pragma once

#include "shared/enums/VipRewardType.h"
#include "shared/rules/ManagerPerksHelper.h"
#include "shared/tables/StaminaLevelCapGSI.h"

namespace tolvex {

// What betters a player's gym and fighters beside what he owns. Client and server ask here, so that both reckon alike.
struct PlayerPerks {
    std::int32_t VipPoints = 0;
    PerkLevels Manager;

    // Places in the roster, points or percent, as the kind has it; 0 when nothing gives him any.
    double ValueOf(VipRewardType kind) const;
    StaminaBonuses ForStamina() const;
};

}
