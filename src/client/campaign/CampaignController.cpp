/*
 * Keeps the campaign opponents, the highest beaten stage and the claimable chests of each weight
 * class, and answers queries from them. Loading takes up to two requests: the first replaces all
 * three, the second adds opponents of the active stage where a class lacks them. The queries
 * compute their results on each call, so they are only as fresh as the last load; a victory or a
 * failed claim therefore starts a new one. The classes of the last fight and the last victory are
 * kept in UserPlayerPrefs instead.
 */
#include "client/campaign/CampaignController.h"

#include "base/core/Process.h"
#include "client/fights/FightManager.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/GameLookups.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/CampaignHelper.h"
#include "shared/tables/CampaignMilestoneRewardsGSI.h"
#include "shared/tables/CampaignStageRewardsGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <limits>
#include <tuple>

namespace tolvex {

namespace {

constexpr const char* recentWin = Constant::PlayerPref::PlayerPrefsRecentCampaignWinInWeightclass;
// Written when a fight is prepared, won or not; the key above is written only after a victory.
constexpr const char* lastFight = "LastCampaignWeightclass";

}

CampaignController& CampaignController::Instance() {
    return Session::Get<CampaignController>();
}

// Opponents

void CampaignController::LoadAllCampaignFighters(const Delegate<bool>& onComplete, bool refresh) {
    // More coins come from a victory on another device.
    const bool isCurrent = hasLoadedFullData && coinsWhenLoaded == Util::AmountOfEarnedCampaignCoins();
    // The cache counts only while the coin total is unchanged: loaded at 40 coins and now at 43,
    // it is requested again even without `refresh`.
    if (!refresh && isCurrent) return onComplete(true);
    const auto answered = [this](const CampaignProgressResponse& response) {
        coinsWhenLoaded = Util::AmountOfEarnedCampaignCoins();
        progress = CampaignHelper::GetCampaignProgress(response.Fighters);
        claimable = response.AvailableWeightClassMilestones;
        // Merge only adds or replaces entries, so without this, opponents that the server no
        // longer sends would remain.
        ladder.clear();
        Merge(response.Fighters);
        hasLoadedFullData = true;
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::Campaign);
    };
    // The active stage is worked out from the merged ladder, so LoadActiveStage has to wait for
    // this answer. Errors are shown only if the caller passed a callback.
    Ask(Operations::CampaignProgressOp, {},
        {.answered = {this, answered},
         .settled = {this, [this, onComplete] { LoadActiveStage(onComplete); }},
         .failed = {this, [onComplete](std::int16_t) { onComplete(false); }},
         .failure = onComplete ? Failure::IsTold : Failure::IsSilent});
}

// The player may have fought on another device, or the server has returned to a backup.
TAKE_PART(LoginBatchReceived, FeatureStage::Fights,
          [](const LoginBatchResponse&) { CampaignController::Instance().Forget(); });

void CampaignController::LoadActiveStage(const Delegate<bool>& onComplete) {
    const std::int32_t active = GetCurrentActiveStage();
    // If the active stage is 4 and one class has no opponent loaded for stage 4, the second
    // request is sent. An empty ladder passes this test and completes at once.
    if (std::ranges::all_of(ladder, [active](const auto& entry) { return entry.second.contains(active); }))
        return onComplete(true);
    Ask(Operations::CampaignStageProgressOp, {},
        {.answered = {this, [this](const CampaignStageProgressResponse& response) { Merge(response.Fighters); }},
         .settled = {this, [onComplete] { onComplete(true); }},
         .failed = {this, [onComplete](std::int16_t) { onComplete(false); }},
         .failure = onComplete ? Failure::IsTold : Failure::IsSilent});
}

// A class gets its map together with its first opponent, so no class in the ladder is empty. A
// record for the same class and stage replaces the earlier one.
void CampaignController::Merge(const RecordList<CampaignFighter2SimpleDTO>& fighters) {
    for (const auto& fighter : fighters)
        ladder[fighter->Weightclass][fighter->Stage] = fighter;
}

// HasBeatenAll compares stage numbers with this row count, which works as long as stages are
// numbered from 1 without gaps.
std::int32_t CampaignController::GetTotalStagesCount() {
    return static_cast<std::int32_t>(Storage::GetGrid<CampaignStageRewardsGSI>()->Values().Size());
}

// With the next opponents at stages 4 and 7, the result is 4. When all are beaten, lowestUnbeaten
// keeps its maximum and the highest loaded stage is returned; an empty ladder gives 0.
std::int32_t CampaignController::GetCurrentActiveStage() const {
    std::int32_t lowestUnbeaten = std::numeric_limits<std::int32_t>::max();
    std::int32_t highest = 0;
    for (const auto& [weightClass, stages] : ladder) {
        if (const auto next = GetLowestUnbeatenFighterForWeightClass(weightClass))
            lowestUnbeaten = std::min(lowestUnbeaten, next->Stage());
        if (!stages.empty()) highest = std::max(highest, stages.rbegin()->first);
    }
    return std::min(lowestUnbeaten, highest);
}

std::vector<CampaignFighterWrapper> CampaignController::GetFightersForWeightClass(std::uint8_t weightClass) const {
    std::vector<CampaignFighterWrapper> fighters;
    const auto found = ladder.find(weightClass);
    if (found == ladder.end()) return fighters;
    // The inner map is sorted by stage, and the two searches below rely on that order. An unknown
    // class gives an empty list.
    for (const auto& [stage, record] : found->second)
        fighters.emplace_back(record);
    return fighters;
}

std::optional<CampaignFighterWrapper>
CampaignController::GetLowestUnbeatenFighterForWeightClass(std::uint8_t weightClass) const {
    for (const CampaignFighterWrapper& fighter : GetFightersForWeightClass(weightClass))
        if (!fighter.IsBeaten()) return fighter;
    return std::nullopt;
}

std::optional<CampaignFighterWrapper>
CampaignController::GetHighestBeatenFighterForWeightClass(std::uint8_t weightClass) const {
    std::optional<CampaignFighterWrapper> highest;
    // There is no early exit: stages ascend, so the last beaten one found is the highest.
    for (const CampaignFighterWrapper& fighter : GetFightersForWeightClass(weightClass))
        if (fighter.IsBeaten()) highest = fighter;
    return highest;
}

std::vector<CampaignFighterWrapper> CampaignController::GetCurrentStageFighterForEachWeightClassSorted() const {
    std::vector<CampaignFighterWrapper> current;
    for (const auto& [weightClass, stages] : ladder) {
        const auto next = GetLowestUnbeatenFighterForWeightClass(weightClass);
        // A class without an unbeaten opponent shows its highest loaded one. Reading the last
        // entry is valid because Merge leaves no class empty.
        current.push_back(next ? *next : CampaignFighterWrapper(stages.rbegin()->second));
    }
    // False sorts before true: finished classes without a chest to show go last, then those
    // without a fighter of the player are put behind the others, and within each group a claimable
    // chest comes first. Ties keep the ladder's order by weight class.
    std::ranges::stable_sort(current, {}, [this](const CampaignFighterWrapper& fighter) {
        const std::uint8_t weightClass = fighter.WeightClass();
        const MilestoneData* const milestone = GetDisplayedWeightClassMilestone(weightClass);
        const bool isDone = HasBeatenAll(weightClass) && !milestone;
        const bool waits = milestone && IsClaimable(weightClass, milestone->ID);
        return std::tuple(isDone, !UserHasFighterInWeightClass(weightClass), !waits);
    });
    return current;
}

bool CampaignController::HasBeatenAll(std::uint8_t weightClass) const {
    // A class without progress counts as unfinished.
    const std::int32_t* const stage = progress.Find(weightClass);
    return stage && *stage >= GetTotalStagesCount();
}

bool CampaignController::HasBeatenAllCampaignFighters() const {
    // all_of is true for an empty ladder, so without this check the campaign would count as
    // finished before anything was loaded.
    return !ladder.empty() &&
           std::ranges::all_of(ladder, [this](const auto& entry) { return HasBeatenAll(entry.first); });
}

bool CampaignController::UserHasFighterInWeightClass(std::uint8_t weightClass) {
    const Gym* const gym = Gym::Current();
    return gym && gym->AmountInWeightClass(weightClass) > 0;
}

// Fights

std::uint8_t CampaignController::GetWeightClassToContinue() const {
    const auto last = static_cast<std::uint8_t>(UserPlayerPrefs::GetInt(lastFight));
    // 0 stands for no class, so a stored 0 gives 0 on either branch.
    return UserHasFighterInWeightClass(last) && !HasBeatenAll(last) ? last : 0;
}

void CampaignController::StartNextFight(const FighterPointer& fighter) {
    // The callback holds the result of CoverWithLoading, which thus lives at least as long as the
    // callback, through the whole load.
    const auto loaded = [this, fighter, cover = PopupSystem::Instance().CoverWithLoading()](bool succeeded) {
        const auto next = GetLowestUnbeatenFighterForWeightClass(fighter->WeightclassID());
        if (!succeeded || !next) return;
        // Stored only once there is an opponent, so a failed load or a finished class leaves the
        // earlier value in place.
        UserPlayerPrefs::SetInt(lastFight, next->WeightClass());
        FightManager::Instance().PrepareFight({.Fighter = fighter,
                                               .Opponent = std::make_shared<FighterInfo>(next->FighterSimple2DTO()),
                                               .Category = FightCategory::Campaign});
    };
    LoadAllCampaignFighters({this, loaded}, false);
}

void CampaignController::FightWasWonInWeightClass(std::uint8_t weightClass) {
    UserPlayerPrefs::SetInt(recentWin, weightClass);
    // Must run before the reload: the ladder still lists the opponent just defeated as unbeaten,
    // and that is how the stage of the victory is found.
    const auto beaten = GetLowestUnbeatenFighterForWeightClass(weightClass);
    // Also taken from the old ladder: after a win at stage 5, with another class waiting at stage
    // 8, the call reports 5 and 8.
    std::int32_t highest = 0;
    for (const std::uint8_t each : Storage::GetGrid<WeightClassGSI>()->Keys())
        if (const auto next = GetLowestUnbeatenFighterForWeightClass(each))
            highest = std::max(highest, static_cast<std::int32_t>(next->Stage()));
    if (beaten) VekAnalytics::SendCampaignLevelCompleted(beaten->Stage(), weightClass, highest);
    // The reload below is forced anyway; clearing the flag makes later calls load again if it
    // fails.
    hasLoadedFullData = false;
    LoadAllCampaignFighters({}, true);
}

std::optional<std::uint8_t> CampaignController::GetLastBeatenFighterWeightClass() {
    const std::int32_t weightClass = UserPlayerPrefs::GetInt(recentWin);
    if (weightClass < 1) return std::nullopt;
    // Setting 0 makes the next call return nothing, so a victory is reported once.
    UserPlayerPrefs::SetInt(recentWin, 0);
    return static_cast<std::uint8_t>(weightClass);
}

// Chests

const std::vector<MilestoneData>& CampaignController::Milestones() {
    // The list is filled only in the constructor, so pointers to its elements stay valid.
    // GetDisplayedWeightClassMilestone returns such a pointer, and the progress calculation steps
    // back from it.
    struct Rows {
        std::vector<MilestoneData> all;
        Rows() {
            for (const auto& [key, row] : Storage::GetGrid<CampaignMilestoneRewardsGSI>()->Values())
                all.push_back(MilestoneData::Of(key, *row));
        }
    };
    return Session::Get<Rows>().all;
}

std::int32_t CampaignController::AmountOfEarnedCampaignCoinsInWeightClass(std::uint8_t weightClass) const {
    const std::int32_t* const stage = progress.Find(weightClass);
    // A class without progress is counted as stage 0.
    return CampaignHelper::GetCampaignCoinsForSingleWeightclass(stage ? *stage : 0);
}

bool CampaignController::IsClaimable(std::uint8_t weightClass, std::int32_t milestone) const {
    const auto* const waiting = claimable.Find(weightClass);
    return waiting && std::ranges::count(*waiting, milestone) > 0;
}

const MilestoneData* CampaignController::GetDisplayedWeightClassMilestone(std::uint8_t weightClass) const {
    const auto& all = Milestones();
    const std::int32_t coins = AmountOfEarnedCampaignCoinsInWeightClass(weightClass);
    // Chests to claim go before the next goal. With thresholds 10 and 30 and 15 coins, the first
    // is shown while it can be claimed, then the second. This needs the rows in ascending order of
    // threshold.
    auto shown = std::ranges::find_if(all, [&](const auto& mark) { return IsClaimable(weightClass, mark.ID); });
    if (shown == all.end())
        shown = std::ranges::find_if(all, [&](const auto& mark) { return mark.RequiredTreshold > coins; });
    return shown == all.end() ? nullptr : &*shown;
}

float CampaignController::GetWeightClassMilestoneProgressNormalized(std::uint8_t weightClass) const {
    const MilestoneData* const shown = GetDisplayedWeightClassMilestone(weightClass);
    if (!shown) return 1;
    // The first milestone counts from 0, the others from the threshold of the one before.
    const std::int32_t before = shown == &Milestones().front() ? 0 : (shown - 1)->RequiredTreshold;
    const std::int32_t coins = AmountOfEarnedCampaignCoinsInWeightClass(weightClass);
    // With thresholds 10 and 30, 15 coins give (15 - 10) / (30 - 10) = 0.25. The minimum of 1
    // prevents a division by zero when two thresholds are equal.
    return static_cast<float>(coins - before) / static_cast<float>(std::max(shown->RequiredTreshold - before, 1));
}

void CampaignController::ClaimRewardForMilestone(std::uint8_t weightClass, std::int32_t milestone,
                                                 const Delegate<bool>& onComplete) {
    const auto taken = [this, weightClass, milestone, onComplete] {
        // Removing the chest locally updates the red dot and the displayed milestone without
        // another load. The class keeps its entry even when its list becomes empty.
        std::erase(claimable[weightClass], milestone);
        if (const auto reward = Storage::GetGrid<CampaignMilestoneRewardsGSI>()->Get(milestone))
            UserController::UserCustomizationAssets().UpdateUnlockedAssets(reward->RewardCustomizationItems, false);
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::Campaign);
        onComplete(true);
    };
    // The chest may have been taken on another device.
    const auto failed = [this, onComplete](std::int16_t) {
        // The caller hears false even if this reload succeeds, because the claim itself failed.
        LoadAllCampaignFighters({this, [onComplete](bool) { onComplete(false); }}, true);
    };
    Ask(Operations::CollectCampaignMilestoneRewardOp,
        {.MilestoneId = static_cast<std::int16_t>(milestone), .Weightclass = weightClass},
        {.settled = {this, taken}, .failed = {this, failed}});
}

bool CampaignController::HasAnyCampaignRewards() const {
    // Until the first full load, `claimable` says nothing yet, so the notification's own state is
    // used.
    if (!hasLoadedFullData) return NotificationManager::HasRedDot(RedDotType::CampaignProgress);
    // Claimed chests can leave empty lists behind, so the lists are checked rather than the number
    // of entries.
    return std::ranges::any_of(claimable, [](const auto& entry) { return !entry.second.empty(); });
}

// Hooks

FILL_HOOK(CampaignFightWon, [](const FighterPointer& winner) {
    CampaignController::Instance().FightWasWonInWeightClass(winner->WeightclassID());
});

FILL_HOOK(StartNextCampaignFight,
          [](const FighterPointer& fighter) { CampaignController::Instance().StartNextFight(fighter); });

// Searches only the loaded opponents; an ID that isn't among them gives false.
FILL_HOOK(IsAtTopOfCampaign, [](std::int64_t opponentId) {
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
        for (const CampaignFighterWrapper& fighter :
             CampaignController::Instance().GetFightersForWeightClass(weightClass))
            if (fighter.FighterID() == opponentId) return fighter.Stage() >= CampaignController::GetTotalStagesCount();
    return false;
});

static const RedDotRule rewards(NotificationTypes::Campaign,
                                [] { return CampaignController::Instance().HasAnyCampaignRewards(); });

}
