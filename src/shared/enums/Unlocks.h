#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The features that players unlock during the game; the keys of the table of unlocks.
ENUMERATION(Unlocks, std::uint8_t, None = 0, VIP = 1, TrialEvent = 2, ProfessionalLeague = 3, Talents = 4,
            FightClub = 5, Disciplines = 6, Tournaments = 7, GymT1 = 8, GymT2 = 9, GymT3 = 10, GymT4 = 11,
            GrowthFund = 12, StreamlineTraining = 13, GameEvents = 14, Teams = 15, DisableAds = 16, GamePlan = 17,
            SeasonalFightPass = 18, CareerFund = 19, CareerFundT1 = 20, CareerFundT2 = 21, CareerFundT3 = 22,
            AmateurTournament = 23, Ascension = 24, BaseSkills = 25, LinkWebAccount = 26, Gladiator = 27,
            RemoveAds = 28, PrivateTournament = 29);

}
