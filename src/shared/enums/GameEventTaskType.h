/*
 * Numbers the tasks of game events, from joins, fights and results to purchases and training.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

/* Values don't group by subject: EventFightClubResult is 13, apart from the fight club tasks at 3
   to 5, so a range test would miss it. */
ENUMERATION(GameEventTaskType, std::int32_t, ProLeagueFightWin = 0, DailyMilestoneClaim = 1, EventMilestoneClaim = 2,
            FightClubJoin = 3, FightClubFight = 4, FightClubResult = 5, AmateurTournamentJoin = 6,
            AmateurTournamentFight = 7, AmateurTournamentResult = 8, OfficialTournamentJoin = 9,
            OfficialTournamentFight = 10, OfficialTournamentResult = 11, TeamChallengeFight = 12,
            EventFightClubResult = 13, SkillPointTrained = 14, StaminaBoosterConsumed = 15,
            DisciplineScrollPurchasedForCredits = 16, DisciplineScrollPurchasedIAP = 17, DisciplineScrollRead = 18,
            ChampionshipDivisionElo = 19, BuyPoints = 20, TeamVsTeamFight = 21, GladiatorElo = 22);

}
