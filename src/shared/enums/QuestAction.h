#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The action that completes a quest. An X in a name stands for the action value of the quest.
ENUMERATION(QuestAction, std::uint8_t, None = 0, VisitAchievments = 1, RecruitFighter = 2, PlaceItem = 3, BuyItem = 4,
            RecruitTrainer = 5, TrainFighter = 6, WelcomeBack = 7, RecruitFreeTrainer = 8, BuyFreeItem = 9, BuyGym = 10,
            CollectPopularity = 11, CollectMembers = 12, AddFriend = 13, ReturnHotStreakDayX = 14, WinTournaments = 15,
            WinFighterVsFighterTournaments = 16, WinCampaignFight = 17, WinFirstCampaignFighter = 18,
            RecruitXCoaches = 19, WinFightKO = 20, WinFightTKO = 21, WinFightPoints = 22, WinFightSubmission = 23,
            FightFriend = 24, TrainFightersLevel2 = 25, TrainFightersLevel3 = 26, TrainFightersLevel4 = 27,
            TrainFightersLevel5 = 28, TrainFightersLevel6 = 29, TrainFightersLevel7 = 30, TrainFightersLevel8 = 31,
            TrainFightersLevel9 = 32, TrainFightersLevel10 = 33, TrainFightersLevel11 = 34, ComeBackOnDayX = 35,
            WriteChatMessage = 36, ConnectAccount = 37, BuyGymTierX = 38, EditFighter = 39, BuyItemX = 40,
            WinFightClub = 41, JoinFightClub = 42, UseStaminaItem = 43, BeatCampaignStageX = 44,
            BeatCampaignLevelX = 45, WinQuickFight = 46, FightQuickFight = 47, WinAmateurRankedFight = 48,
            FightAmateurRankedFight = 49, WinFightWithXTacticEnabled = 50, CompleteDailyQuest = 51, UnlockXMoves = 52,
            UnlockMoveX = 53, BuyXEquipment = 54, SpendXCashOnCosmetics = 55, SpendXCashOnEquipment = 56,
            SpendXCreditsOnDailyStaminaRefill = 57, BuyAnyTierXEquipment = 58, RecruitAnyTierXTrainer = 59,
            RecruitAnyTierXCoach = 60, ReachRankXInRankedAmateur = 61, WinXRematchFights = 62, UpgradeXAbilities = 63,
            ReachAbilityLevelX = 64, JoinOfficialTournament = 65, WinOfficialTournament = 66, FightXCampaignFights = 67,
            WinChampionshipTournament = 68, UnlockXCommonTalents = 69, UnlockXRareTalents = 70, UnlockXEpicTalents = 71,
            UnlockXLegendaryTalents = 72, UseXCommonKnowledgeScrolls = 73, UseXLegendaryKnowledgeScrolls = 74,
            UseXCommonDisciplinePoints = 75, UseXEpicDisciplinePoints = 76, UseXLegendaryDisciplinePoints = 77,
            UseXRerollTokens = 78, RecycleXDisciplineCards = 79, CompleteChapterX = 80, TrainFightersLevel12 = 81,
            HaveXEquipment = 82, VisitTrialEvent = 83, ReplenishFighterStaminaXTimes = 84,
            HaveXPointsInAllBaseStatsOnXFighters = 85, HaveXTXEquipment = 86, HaveXTXTrainers = 87,
            DefeatCustomFighterX = 88, EarnXCash = 89, HaveXCommonTalentsEquipped = 90, HaveXRareTalentsEquipped = 91,
            ReachDivisionX = 92, SetFightClubGameplan = 93, HaveDisciplineOnXFighters = 94,
            HaveXPrestigeGeneration = 95, HaveXGymDecorations = 96, CollectGymIncomeXTimes = 97, ChangeName = 98,
            SetAvatar = 99, DressFighter = 100, JoinOrCreateTeam = 101, ParticipateInXTeamChallenges = 102,
            DealXDamageToTeamChallengeBosses = 103, ReachLevelXInAnyManagerPerk = 104, UseXTeamChallengeCoins = 105,
            ReadXDisciplineScrolls = 106, BuyFreeIAP = 107, JoinAmateurTournament = 108, WinAmateurTournament = 109,
            ViewArenaOpponent = 110, WatchAd = 111);

}
