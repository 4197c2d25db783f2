#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// What only those may use who look after the game.
class AdminTools {
public:
    MEMBER_ENUMERATION(AdminToolsType, std::int32_t, Tournament = 0, Campaign = 1, HiddenPanels = 2,
                       TimedSpecialDealSpeedUp = 3, Aging = 4);

    // It hangs on what the server says of the player. Some tools are closed in every release.
    static bool AdminToolsAllowed(AdminToolsType type);

    // The arena in which they see all fights; 0 for each fight's own.
    static std::int32_t FightArenaOverride();
    static void SetFightArenaOverride(std::int32_t arenaId);
};

}
