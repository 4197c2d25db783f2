/*
 * Defines the table that links the number of each screen to its name, and hands it out for the
 * VekScreen_Type that the rest of the program uses. The full list is an enumeration of the same
 * name inside ScreenNames, so the two types don't collide. Enumeration::Name supplies the names
 * for click reports and bundle names, so renaming an entry changes those as well as the template
 * path. The numbers must agree with the constants in Screens.h, such as 27 for Fight_Gym_Fight.
 * They have gaps and aren't sorted: 75 follows 27, so look through the whole list before choosing
 * a new one.
 */
#include "base/core/Enumeration.h"
#include "client/screens/Screen.h"

namespace tolvex {

// Only this file lists all screens, so that adding one recompiles little.
namespace ScreenNames {

// All screens of the game. The name is also the path of the template: each underscore stands for a folder. NotDefined
// means no screen.
ENUMERATION(
    VekScreen_Type, std::int32_t, NotReady = 0, LoadingScene = 2, CampaignFighterSelect = 3, Help_HelpScreen = 5,
    Social_Chat = 8, Social_Friends = 9, Manager_HighScore_Index = 10, Manager_HighScore_TopFighter = 11,
    Manager_HighScore_TopGym = 12, Manager_HighScore_TopManager = 13, Manager_Achievements = 14,
    Fight_Campaign_Index = 17, Fight_Quick_QuickfightFound = 18, Fight_Quick_Difficulty = 19,
    Fight_Quick_InfoPopup = 20, Fight_Quick_FighterSelect = 21, Fight_Gym_Menu = 22, Fight_Gym_Duration = 23,
    Fight_Gym_Friend = 24, Fight_Gym_Found = 25, Fight_Gym_FighterSelectGvsg = 26, Fight_Gym_Fight = 27,
    Fight_Gym_Result = 75, Fight_League_Ladder = 28, Fight_League_Roster = 29, Fight_League_Versus = 30,
    Fight_Arena_Fight = 31, Fight_Arena_Breakdown = 32, Fight_Arena_Result = 33, Fight_Arena_Versus = 34,
    Fighter_History = 35, Fighter_Information = 36, Fighter_Skills = 37, Fighter_Tactics_Tactics = 38,
    Talents_TalentsCategoryScreen = 39, Fighter_Profile = 73, Main = 41, Roster_Index = 42, Roster_FighterSelect = 43,
    Roster_FighterTrainList = 44, Recruit_Recruit = 45, Roster_RecruitFighterDetails = 46, Settings_Settings = 47,
    Settings_ChooseManagerName = 48, Recruit_CustomizationScreen = 49, Settings_Welcome = 50, Shop_IndexFirst = 51,
    Shop_IndexSecond = 52, Shop_Bank = 53, Shop_Item_BankInfoCredits = 54, Shop_Item_BankInfoCash = 72,
    Shop_Item_FacilityInfo = 55, Shop_Item_StaffInfo = 56, Shop_Item_GymItemInfo = 57, Shop_Trainers = 58,
    Shop_EquipmentCategories = 60, Shop_Equipments = 61, Shop_Gyms = 62, Training_SkillChangeScreen = 64,
    Training_TrainingScreen = 65, Training_TrainingComplete = 66, Design_Inventory = 67, AllHistory = 68,
    Fight_Quick_FriendToFightScreen = 69, Fight_Quick_FriendlyFighterSelect = 70, Recruit_PointsDistribution = 71,
    DailyReward = 76, ChooseProgressScreen = 77, Social_GymVisit = 84, Social_Maintenance = 85,
    Fight_Quick_FightOpponentTypeSelect = 88, CampaignFighterEditor = 91, Shop_SpecialDeals = 92,
    Fight_HistoryFightInfo = 93, Fight_Campaign_CampaignCrewSelection = 94, Social_FriendsSearch = 97,
    Shop_OneTimePurchaseScreen = 98, IAPStore_SpecialDeals = 99, IAPStore_ContentsPopup = 100, Quests_Index = 101,
    IntroEventScreen = 102, Fight_Quick_RankedAmateurFound = 103, Fight_FightClub_FightClubLobby = 104,
    Fight_FightClub_FightClubSelectionWatch = 105, Fight_FightClub_FightClubSelectionJoin = 106,
    Fight_FightClub_FightClubVoid = 107, VisitFighterSelect = 108, IAPStore_GrowthFunds = 109,
    Manager_DailyObjectives = 110, FighterSelectTraining = 111, Training_MentalTrainingScreen = 112, Social_Inbox = 113,
    Fight_Tournament_TournamentBracketsScreen = 114, Fight_Tournament_TournamentFighterSlotsScreen = 115,
    TournamentFighterSelect = 116, Fight_Tournament_ExtendedBracketInfo = 117, VIP_VIP = 118,
    Talents_FilteredTalents = 119, Talents_TalentsUnlockScreen = 120, Disciplines_GachaScreen = 121,
    Disciplines_DisciplinesUnlockScreen = 122, Disciplines_DisciplinesEquipScreen = 123,
    Disciplines_DisciplinesCollectionScreen = 124, Division_DivisionOverview = 126, IAPStore_Subscriptions = 127,
    ManagerJourneyCustomFightsFighterSelect = 128, GameEvents_GameEventDetails = 129,
    GameEvents_GameEventsOverview = 130, Teams_TeamInfoScreen = 131, Teams_CreateTeamScreen = 132, Teams_JoinTeam = 133,
    Manager_HighScore_TopTeam = 134, Teams_TeamMembersScreen = 135, Teams_TeamChallenge_TeamChallengeScreen = 136,
    Teams_TeamChallenge_TeamChallengeRewardsScreen = 137, Teams_TeamChallenge_TeamChallengeResultScreen = 138,
    ManagerPerks_ManagerPerks = 139, FighterSelect_TeamChallengeFighterSelect = 140, IAPStore_HolidayPackages = 141,
    Shop_Decorations = 142, Recruit_ChooseFighterPathScreen = 143, IAPStore_StarterPack = 144,
    Disciplines_DisciplineStoreScreen = 145, FightPass_FightPassScreen = 146, Tutorial_TutorialCinematic = 147,
    Fight_Quick_SparringFighterSelect = 148, TeamVsTeam_LandingScreen = 149, TeamVsTeam_RegistrationScreen = 150,
    FighterSelect_TVTRegistrationFighterSelect = 151, TeamVsTeam_PassiveRosterReviewScreen = 152,
    TeamVsTeam_ApplicantListScreen = 153, TeamVsTeam_TeamRecordScreen = 154, TeamVsTeam_DivisionLadderScreen = 155,
    TeamVsTeam_FaceOffScreen = 156, TeamVsTeam_PassiveRosterScreen = 157, TeamVsTeam_TournamentBracketsScreen = 158,
    TeamVsTeam_TVTVersusScreen = 159, TeamVsTeam_TVTResultScreen = 160, Training_SimpleTrainingScreen = 161,
    Fight_ArenaFightMode_ArenaLandingScreen = 162, Fight_ArenaFightMode_ArenaLobbyScreen = 163,
    Fight_ArenaFightMode_ArenaSeasonHistory = 164, TeamVsTeam_TVTDivisionLeaderboard = 165,
    TeamVsTeam_TVTRosterOverviewScreen = 166, SwitchFighterWeightClass_ViewFightersInWeightClassScreen = 167,
    SwitchFighterWeightClass_WeightClassToSwitchToScreen = 168,
    Fight_GrandChampion_GrandChampionRegistrationScreen = 169, Fight_GrandChampion_FighterGrandChampionSelect = 170,
    GrandChampionWinnersScreen = 171, WebDailyRewardsScreen = 172, Gladiator_GladiatorScreen = 173,
    Gladiator_GladiatorSlotsScreen = 174, Fighter_GladiatorSkills = 175, Gladiator_GladiatorStoreScreen = 176,
    Gladiator_GladiatorHistoryScreen = 177, Gladiator_GladiatorLeaderboardScreen = 178,
    PrivateTournament_PrivateTournamentOverviewScreen = 179, privateTournament_privateTournamentLobbyScreen = 180,
    PrivateTournament_PrivateTournamentInviteScreen = 181, PrivateTournament_PrivateTournamentCreateScreen = 182,
    PrivateTournament_PrivateTournamentFighterSelectScreen = 183,
    PrivateTournament_PrivateTournamentBracketsScreen = 184,
    PrivateTournament_PrivateTournamentExtendedBracketInfo = 185, NotDefined = 10000);

}

// Connects the two enumerations: for the outer type, which has no list of its own here, it returns
// the table of the inner one. The parameter has no name because its value doesn't matter; each
// screen gets the same table. The argument below is likewise only there for its type, which
// selects the overload that belongs to the list. The ScreenNames qualifier is essential: without
// it, the name would mean the outer type, and the function would call itself without end.
const EnumerationTable& TableOf(VekScreen_Type) {
    return TableOf(ScreenNames::VekScreen_Type{});
}

}
