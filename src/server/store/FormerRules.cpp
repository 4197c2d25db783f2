/*
 * Turns names, points, weights and logins into the numbers and texts that the migrations store.
 * Most results are positions in fixed tables, so the order of a table matters as much as its
 * content. The functions keep no state and depend only on their arguments, which lets a migration
 * give the same result whenever it runs.
 */
#include "server/store/FormerRules.h"

#include "base/core/Hashing.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

// The points at which each level ends. A fighter with exactly that many is already in the next
// one.
constexpr std::array levelEnds{80,   180,  310,  480,  700,  970,  1300, 1690, 2140, 2650,
                               3220, 3850, 4540, 5280, 6050, 6850, 7680, 8550, 9450, 10500};
// In kilograms, with the limit included. The search takes the first match, so the numbers must
// rise.
constexpr std::array heaviestOfClass{57, 61, 66, 70, 77, 84, 93, 120};

// The stored number is the position plus 1, so "InProgress" is 1 and "Rewarded" is 3.
constexpr auto questStatuses = std::to_array<std::string_view>({"InProgress", "Complete", "Rewarded"});

// The position is the stored number, beginning with 0 for "None". Moving or inserting a name would
// change the meaning of the names after it.
constexpr auto questActions = std::to_array<std::string_view>({
    "None",
    "VisitAchievments",
    "RecruitFighter",
    "PlaceItem",
    "BuyItem",
    "RecruitTrainer",
    "TrainFighter",
    "WelcomeBack",
    "RecruitFreeTrainer",
    "BuyFreeItem",
    "BuyGym",
    "CollectPopularity",
    "CollectMembers",
    "AddFriend",
    "ReturnHotStreakDayX",
    "WinTournaments",
    "WinFighterVsFighterTournaments",
    "WinCampaignFight",
    "WinFirstCampaignFighter",
    "RecruitXCoaches",
    "WinFightKO",
    "WinFightTKO",
    "WinFightPoints",
    "WinFightSubmission",
    "FightFriend",
    "TrainFightersLevel2",
    "TrainFightersLevel3",
    "TrainFightersLevel4",
    "TrainFightersLevel5",
    "TrainFightersLevel6",
    "TrainFightersLevel7",
    "TrainFightersLevel8",
    "TrainFightersLevel9",
    "TrainFightersLevel10",
    "TrainFightersLevel11",
    "ComeBackOnDayX",
    "WriteChatMessage",
    "ConnectAccount",
    "BuyGymTierX",
    "EditFighter",
    "BuyItemX",
    "WinFightClub",
    "JoinFightClub",
    "UseStaminaItem",
    "BeatCampaignStageX",
    "BeatCampaignLevelX",
    "WinQuickFight",
    "FightQuickFight",
    "WinAmateurRankedFight",
    "FightAmateurRankedFight",
    "WinFightWithXTacticEnabled",
    "CompleteDailyQuest",
    "UnlockXMoves",
    "UnlockMoveX",
    "BuyXEquipment",
    "SpendXCashOnCosmetics",
    "SpendXCashOnEquipment",
    "SpendXCreditsOnDailyStaminaRefill",
    "BuyAnyTierXEquipment",
    "RecruitAnyTierXTrainer",
    "RecruitAnyTierXCoach",
    "ReachRankXInRankedAmateur",
    "WinXRematchFights",
    "UpgradeXAbilities",
    "ReachAbilityLevelX",
    "JoinOfficialTournament",
    "WinOfficialTournament",
    "FightXCampaignFights",
    "WinChampionshipTournament",
    "UnlockXCommonTalents",
    "UnlockXRareTalents",
    "UnlockXEpicTalents",
    "UnlockXLegendaryTalents",
    "UseXCommonKnowledgeScrolls",
    "UseXLegendaryKnowledgeScrolls",
    "UseXCommonDisciplinePoints",
    "UseXEpicDisciplinePoints",
    "UseXLegendaryDisciplinePoints",
    "UseXRerollTokens",
    "RecycleXDisciplineCards",
    "CompleteChapterX",
    "TrainFightersLevel12",
    "HaveXEquipment",
    "VisitTrialEvent",
    "ReplenishFighterStaminaXTimes",
    "HaveXPointsInAllBaseStatsOnXFighters",
    "HaveXTXEquipment",
    "HaveXTXTrainers",
    "DefeatCustomFighterX",
    "EarnXCash",
    "HaveXCommonTalentsEquipped",
    "HaveXRareTalentsEquipped",
    "ReachDivisionX",
    "SetFightClubGameplan",
    "HaveDisciplineOnXFighters",
    "HaveXPrestigeGeneration",
    "HaveXGymDecorations",
    "CollectGymIncomeXTimes",
    "ChangeName",
    "SetAvatar",
    "DressFighter",
    "JoinOrCreateTeam",
    "ParticipateInXTeamChallenges",
    "DealXDamageToTeamChallengeBosses",
    "ReachLevelXInAnyManagerPerk",
    "UseXTeamChallengeCoins",
    "ReadXDisciplineScrolls",
    "BuyFreeIAP",
    "JoinAmateurTournament",
    "WinAmateurTournament",
    "ViewArenaOpponent",
    "WatchAd",
});

// The position is the stored kind.
constexpr auto loginKinds = std::to_array<std::string_view>(
    {"Guest", "Facebook", "GooglePlay", "IosCircle", "DeviceId", "AppleGameCenter", "AppleSignIn", "Email", "Zaze"});

// Distinguishes upper and lower case. A name that isn't in the table gives no value rather than 0,
// which is a valid position.
std::optional<std::int64_t> PlaceOf(std::string_view name, const auto& names) {
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? std::nullopt : std::optional<std::int64_t>(found - names.begin());
}

}

std::int64_t FormerRules::FighterLevelOf(std::int64_t points) {
    // 79 points give level 1, 80 give level 2, and 10500 or more give level 21, one above the
    // number of ends.
    return 1 + std::ranges::count_if(levelEnds, [=](int end) { return end <= points; });
}

std::int64_t FormerRules::WeightClassOf(float kilograms) {
    const auto found =
        std::ranges::find_if(heaviestOfClass, [=](int heaviest) { return static_cast<float>(heaviest) >= kilograms; });
    // Classes count from 1: 57 kg gives 1, 57.5 kg gives 2, and more than 120 kg gives 0.
    return found == heaviestOfClass.end() ? 0 : found - heaviestOfClass.begin() + 1;
}

// RankFightersInOneClass recognizes these boards by Board / 10000 = 3, so both must agree.
std::int64_t FormerRules::BoardOfClass(std::int64_t weightClass) {
    return 30000 + weightClass;
}

std::int64_t FormerRules::BandOf(std::int64_t points) {
    // Bands grow wider with the points, 16 for each doubling: 0 points give band 0, 1 gives 16, 3
    // give 32 and 1000 give 159. Negative points count as 0, and the added 1 avoids the logarithm
    // of zero.
    return static_cast<std::int64_t>(16 * std::log2(static_cast<double>(std::max<std::int64_t>(points, 0)) + 1));
}

std::optional<std::int64_t> FormerRules::QuestStatusOf(std::string_view name) {
    const auto place = PlaceOf(name, questStatuses);
    return place ? std::optional(*place + 1) : std::nullopt;
}

std::optional<std::int64_t> FormerRules::QuestActionOf(std::string_view name) {
    return PlaceOf(name, questActions);
}

// For 0, SendRewardsOfEndedEvents plans no letter. Event 19 gives 14 days, or 1,209,600 seconds,
// and an event that isn't named here gives one day.
std::int64_t FormerRules::TimeToCollect(std::int64_t event) {
    constexpr std::int64_t day = 86'400;
    constexpr std::array withoutRewards{13, 18, 20, 23};
    switch (event) {
    case ChampionshipEvent:
        return 11 * day;
    case 19:
        return 14 * day;
    case 22:
        return 19 * day;
    default:
        return std::ranges::count(withoutRewards, event) > 0 ? 0 : day;
    }
}

// Must stay equal to KeptLogin::DigestOf, or migrated logins would no longer match the digests
// calculated at sign-in.
std::string FormerRules::DigestOf(std::string_view login) {
    return Hashing::ToHex(Hashing::CalculateDigest(HashingAlgorithm::SHA256, login));
}

// The kind is the end of the login. An unknown end gives 0, the same as "Guest".
std::int64_t FormerRules::KindOf(std::string_view login) {
    const auto found = std::ranges::find_if(loginKinds, [=](std::string_view kind) { return login.ends_with(kind); });
    return found == loginKinds.end() ? 0 : found - loginKinds.begin();
}

std::string FormerRules::StartOf(std::string_view login) {
    for (const char* start : {"veteran", "captain"})
        if (login.starts_with(start)) return start;
    return "";
}

}
