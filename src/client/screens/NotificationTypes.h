#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The reasons for a red dot.
ENUMERATION(NotificationTypes, std::int32_t, None = 0, Roster = 1, History = 2, ShopFacilities = 3, UnplacedItems = 4,
            NewFightModes = 5, Friends = 6, IntroEvent = 8, Campaign = 9, QuickFightRanked = 10,
            QuickFightUnranked = 11, FightClub = 12, BonusFighter = 13, UnclaimedAchievement = 14,
            UnclaimedDailyObjective = 15, MentalTrainingAvailableTraining = 16, Inbox = 17, OfficialTournament = 18,
            VIP = 19, UnassignedTalentSlot = 20, UnassignedDisciplineSlot = 21, CompletedChapter = 22,
            ClaimableGrowthFundReward = 23, ClaimableFreeDeals = 24, GameNewEvents = 25,
            UncalmiedGameEventMileStone = 26, AnyDisciplineScrollPoints = 27, GameEventsUnlocked = 28, VIPAds = 29,
            TeamIsUnlocked = 30, ClaimableTeamChallengeReward = 31, TeamChallengeFreeAttempt = 32, HolidayEvent = 33,
            ClaimableFreeDailyDeal = 34, ClaimableFreeWeeklyDeal = 35, ClaimableFreeMonthlyDeal = 36,
            NewFightPassSeason = 37, UnclaimedFightPassSeasonMilestones = 38, NewPrivateMessages = 39,
            NewTeamMessages = 40, TVTStageReward = 41, TVTMilestoneReward = 42, TVTYourFighterStatusChanged = 43,
            TVTFightNotSeen = 44, ArenaNextFightStart = 45, NewGymStashResourceUnlocked = 46,
            OfficialTournamentRewardAvailable = 47, OfficialTournamentEventHasNewStuff = 48, NewZendeskMessages = 49,
            GrandChampionAvailableFighterToRegister = 50, OTPBoxAvailableToClaim = 51, NewGladiatorEventStarted = 52,
            NewGladiatorFightsAvailable = 53, RecruitGladiatorFighter = 54, PrivateTournamentReadyToStart = 55,
            VIPRewardUnclaimed = 1034, DailyGiftAvailable = 1035);

}
