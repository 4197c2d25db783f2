#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The current activity of the player. It selects music and mixers.
ENUMERATION(AudioSituation, std::int32_t, Unknown = 0, Splash = 1, MenuScreen = 2, Gym = 3, Mute = 4,
            FightTacticsMenu = 5, TournamentMenu = 6, FightIntro = 7, Fight = 8, FightEnd = 9, ArenaPreview = 10,
            CampainOpponentFighterSelect = 11, FightLoading = 12, CityMap = 13, FightMenu = 14);

}
