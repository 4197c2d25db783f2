#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The kind of a fight.
ENUMERATION(FightCategory, std::uint8_t, QuickFightRanked = 11, QuickFightFriendly = 12, QuickFightUnranked = 14,
            Campaign = 20, GymVsGym = 30, TournamentFighterVsFighter = 40, TournamentGymVsGym = 41, FightClub = 42,
            OfficialTournament = 43, ManagerJourneyCustomFights = 44, TeamChallenge = 45, AmateurTournament = 46,
            TeamVsTeam = 47, Ascension = 48, Gladiator = 49, PrivateTournament = 50, None = 99);

}
