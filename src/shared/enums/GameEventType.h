/*
 * Numbers the kinds of game events from 1, so zero matches none.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

/* Team variants have unrelated values of their own: Fightclub is 2 but TeamFightclub 16, and
   OfficialTournament is 13 but TeamOfficialTournament 17. */
ENUMERATION(GameEventType, std::int32_t, ChampionshipDivision = 1, Fightclub = 2, Training = 3, BuyDiscipline = 4,
            StaminaDrinkWeekend = 5, ItemPrestigeBoost = 6, GymCashBoost = 7, GymPumpWeekend = 8, Prestige = 9,
            MentalTrainingDiscount = 10, BaseStatBoost = 11, FightskillBoost = 12, OfficialTournament = 13,
            TeamChallenge = 14, Holiday = 15, TeamFightclub = 16, TeamOfficialTournament = 17, SeasonalFightPass = 18,
            TeamVsTeam = 19, AmateurTournament = 20, DisciplineStoreRefresh = 21, Gladiator = 22,
            PrivateTournament = 23);

}
