/*
 * Numbers the push messages from 0 to 49 without gaps: reminders, finished work, rewards,
 * registrations, and the start and end of events.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

/* Starts and ends of the first events lie 11 apart: StartChampionshipDivisionEvent is 13 and its
   end 24, StartTeamOfficialTournamentEvent is 23 and its end 34. For the three sales the distance
   is 3, as in StartBlackFridayEvent = 44 and EndBlackFridayEvent = 47. StartAmateurTournamentEvent
   and StartTeamVsTeamEvent have no end message, so an end can't be computed from a start in
   general. */
ENUMERATION(PushMessage, std::int32_t, Unknown = 0, LoginReminder = 1, SevenDayQuestReminder = 2,
            DailyRankingRewardReminder = 3, NewDailyRankingReward = 4, DailyVipRewardReminder = 5,
            FullStaminaReminder = 6, TrainingComplete = 7, PrestigeReady = 8, CashStashReady = 9,
            OfficialTournamentRewardExpire = 10, OfficialTournamentRegistrationEnd = 11,
            GrandChampionTicketsExpire = 12, StartChampionshipDivisionEvent = 13, StartFightclubEvent = 14,
            StartTrainingEvent = 15, StartBuyDisciplineEvent = 16, StartStaminaDrinkWeekendEvent = 17,
            StartDecorationPrestigeBoostEvent = 18, StartGymCashBoostEvent = 19, StartGymPumpWeekendEvent = 20,
            StartOfficialTournamentEvent = 21, StartTeamFightclubEvent = 22, StartTeamOfficialTournamentEvent = 23,
            EndChampionshipDivisionEvent = 24, EndFightclubEvent = 25, EndTrainingEvent = 26,
            EndBuyDisciplineEvent = 27, EndStaminaDrinkWeekendEvent = 28, EndDecorationPrestigeBoostEvent = 29,
            EndGymCashBoostEvent = 30, EndGymPumpWeekendEvent = 31, EndOfficialTournamentEvent = 32,
            EndTeamFightclubEvent = 33, EndTeamOfficialTournamentEvent = 34, StartAmateurTournamentEvent = 35,
            AmateurTournamentRewardExpire = 36, AmateurTournamentRegistrationEnd = 37, StartTeamVsTeamEvent = 38,
            TeamVsTeamLockin = 39, TeamVsTeamReward = 40, EquipmentUpgradeComplete = 41,
            OfficialTournamentRegistrationStart = 42, GladiatorRegistrationStart = 43, StartBlackFridayEvent = 44,
            StartCyberMondayEvent = 45, StartChristmasSaleEvent = 46, EndBlackFridayEvent = 47,
            EndCyberMondayEvent = 48, EndChristmasSaleEvent = 49);

}
