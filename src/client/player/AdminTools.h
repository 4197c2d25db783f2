#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Tools that only administrators may use.
class AdminTools {
public:
    MEMBER_ENUMERATION(AdminToolsType, std::int32_t, Tournament = 0, Campaign = 1, HiddenPanels = 2,
                       TimedSpecialDealSpeedUp = 3, Aging = 4);

    // Depends on the player's rights on the server. Some tools are disabled in every release.
    static bool AdminToolsAllowed(AdminToolsType type);

    // The arena in which administrators see all fights; 0 for each fight's own.
    static std::int32_t FightArenaOverride();
    static void SetFightArenaOverride(std::int32_t arenaId);
};

}
