#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Every table of the static data. The number is the first byte of the table's keys.
ENUMERATION(StorageKeyType, std::uint8_t, Ads = 1, ArenaTypes = 2, AssetEntriesData = 3, BankItems = 4,
            BaseStatCaps = 5, CampaignTiers = 6, Chests = 7, Cities = 8, ClientConfigs = 9, Conditions = 10,
            Configs = 11, CurseWords = 12, DailyRankingRewards = 13, DefaultCountableItems = 14, Effects = 15,
            EffectTactics = 16, EquipmentTiers = 17, Ethnicities = 18, FightCategoryGating = 19, FighterLevels = 20,
            FighterStatistics = 21, GenderGroup = 22, GymTiers = 23, GymTypes = 24, InventoryItems = 25,
            ItemCategories = 26, ItemRanges = 27, Items = 28, MoveGroups = 29, MoveOutcomeTypes = 30, Moves = 31,
            NameGenerator = 32, NameTypes = 33, Nationalities = 34, Purchases = 35, PushMessages = 36,
            QuestActions = 37, QuestItems = 38, Quests = 39, QuestSkills = 40, QuickFight = 41, RegeneratingItems = 42,
            Regions = 43, SituationGroups = 44, Situations = 45, Skills = 46, SkinTypes = 47, StaminaLevelCaps = 48,
            StaminaPurchaseCosts = 49, TacticDisciplines = 50, Tactics = 51, TacticsGroup = 52,
            TalentEffectConditions = 53, TalentEffects = 54, Talents = 55, TalentsGroups = 56, TalentTypes = 57,
            TournamentPresetRewards = 58, TournamentPresets = 59, Trainers = 60, TrainerTiers = 61, TrainingCosts = 62,
            TrainingTypes = 63, WeightClasses = 64, CustomizationCategoryCost = 65, CampaignMilestoneRewards = 66,
            CampaignStageRewards = 67, CampaignFightRewards = 68, FightClubRewards = 69, StaminaPurchaseItems = 70,
            BonusFighterSetup = 71, DailyQuestRewards = 72, Avatars = 73, AvatarUpdateCost = 74,
            OfficialTournamentRewards = 75, FighterAbilities = 76, FighterAbilityLevels = 77, VipLevels = 78,
            VipLevelRewards = 79, TempDeals = 80, TalentV2 = 81, TalentV2Effects = 82, TalentV2Rarities = 83,
            DisciplineRarities = 84, DisciplineFighterLevels = 85, DisciplineEffects = 86, Disciplines = 87,
            DisciplineStats = 88, DisciplineCosts = 98, LeagueDivisions = 99, Unlocks = 100, Iap = 101,
            Subscription = 102, GrowthFundReward = 103, GameEvents = 104, GameEventToplistRewards = 105,
            GameEventMilestoneRewards = 106, Characters = 107, Dialogues = 108, ManagerJourneyFights = 109,
            ManagerScoreFactors = 110, GameEventObjectives = 111, GameEventPerks = 112, JoinSocialRewards = 113,
            TeamChallengeFighters = 114, TeamChallengeRewardBonuses = 115, CohortOverride = 116, CurrencyScaling = 117,
            CohortScalingMap = 118, TeamChallengeCost = 119, ManagerPerks = 120, ManagerPerksLevelsPrice = 121,
            ManagerPerksTiers = 122, CustomRecruitSkillsPresets = 123, CustomRecruitTacticsPresets = 124, AdsV2 = 125,
            AdV2Rewards = 126, GrandChampionPackages = 127, GameEventTasks = 128, CareerFundReward = 129,
            AmateurTournamentRewards = 130, ArenaEloMilestoneRewards = 131, MJOTPDeals = 132, TeamVsTeamDivisions = 133,
            TeamVsTeamChampionshipRewards = 134, Badges = 135, DeviceFeature = 136, GymNameGenerator = 137,
            Promotion = 138, DisciplineCooldown = 139, ItemsGenerationsFormula = 140, WorldGroups = 141,
            DailyWebRewards = 142, GladiatorUpgrades = 143, GladiatorStoreItems = 144, MorviskReward = 145,
            PrivateTournamentDurationBetweenFights = 146, PrivateTournamentParticipantsCount = 147,
            AdsUserCohorts = 148, AdPerks = 149, PurchasePaths = 152, PromoCodeRewards = 153, PromoCodes = 154,
            Opponents = 155);

}
