/*
 * Keeps the client's copy of the player's gladiators, registration, equipped cards and store
 * purchases, and sends the requests that change them. Requests go out through Send or Ask; the
 * answers are written to the cached fields first and then announced through OnStatusUpdated or
 * OnFighterDataUpdated. HandleStatus replaces the whole status at once, while the smaller updates
 * change a fighter or card in place. A failed Send is followed by a silent CatchUp, so the cache
 * returns to what the server knows. Season dates come from the event table and the server clock
 * and need no request. The hooks and red dot rules at the end connect this state to other
 * features.
 */
#include "client/gladiator/GladiatorController.h"

#include "client/disciplines/DisciplineHooks.h"
#include "client/fighters/FighterHooks.h"
#include "client/fights/FightManager.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gladiator/Screens.h"
#include "client/link/Ask.h"
#include "client/player/GameMoments.h"
#include "client/player/GladiatorHooks.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// The result can be null when the table has no gladiator row, so callers test it before reading
// dates.
RowPointer<GameEventGRSI> Row() {
    return Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::Gladiator);
}

// Uses the server's clock, so a wrong clock on the device doesn't move the daily reset.
std::int32_t Now() {
    return CustomDate::ToCustomDate(CustomDate::ServerNow());
}

// HasUserData comes first because the unlocks may only be read once the player's data is there.
bool IsUnlocked() {
    return UserController::HasUserData() && UserController::UserUnlocks().IsUnlocked(Unlocks::Gladiator);
}

// type_identity_t keeps the request out of template deduction: its type follows from the operation
// alone, so callers can pass a braced list such as {.ItemId = itemID}. The code relies on an empty
// Delegate being callable, since registration passes {} for onComplete.
template<class Request, class Response>
void Send(GladiatorController& asker, const Operation<Request, Response>& operation,
          std::type_identity_t<Request> request, const GladiatorController::Done& onComplete,
          const Delegate<const Response&>& answered = {}) {
    // The caller hears of the failure before the cache is corrected, so it must not expect fresh
    // data inside onComplete(false). The correction arrives later through the events of
    // HandleStatus.
    const auto failed = [&asker, onComplete](std::int16_t) {
        onComplete(false);
        asker.CatchUp(); // the player may have done this on another device
    };
    Ask(operation, std::move(request),
        {.answered = answered, .settled = {&asker, [onComplete] { onComplete(true); }}, .failed = {&asker, failed}});
}

}

// Only the exact value 9999 means unranked. A default GladiatorFighter has rank 0 and doesn't
// count as unranked.
bool GladiatorFighter::IsUnranked() const {
    return Rank == GladiatorController::NullRankEquivalent;
}

GladiatorController& GladiatorController::Instance() {
    return Session::Get<GladiatorController>();
}

// Season

bool GladiatorController::IsSeasonOn() {
    const auto row = Row();
    return row && row->IsOngoing(CustomDate::ServerNow());
}

// During a season this is its end, otherwise the start of the next one, so callers that need to
// know which must also ask IsSeasonOn.
std::optional<DateTime> GladiatorController::NextTurn() {
    const auto row = Row();
    const DateTime now = CustomDate::ServerNow();
    if (!row || row->IsDisabled) return std::nullopt;
    const DateTime next = IsSeasonOn() ? row->GetMostRecentInstanceEnd(now) : row->GetNextInstance(now);
    // A date that equals now or has passed becomes empty, so whoever starts a countdown with the
    // result gets a moment in the future.
    return next > now ? std::optional(next) : std::nullopt;
}

// The helper calculates with integer dates, so the server time is converted on the way in and the
// result is converted back.
DateTime GladiatorController::ResetFightsDate() {
    return CustomDate::ToDateTime(GladiatorHelper::GetNextFightsReset(Now()));
}

std::int32_t GladiatorController::FightsADay() {
    return ConfigHelper::GetInt(ConfigTypes::gladiator_fight_count);
}

bool GladiatorController::IsBetaTestSeason() {
    return ConfigHelper::GetBool(ConfigTypes::gladiator_beta_season);
}

GameEventController::Pointer GladiatorController::gladiatorData() {
    return GameEventController::Instance().GetLastBegunGameEventData(GameEventType::Gladiator);
}

// The start date of an announced season, because it has no id yet. Empty during a season.
static std::string SeasonToTell() {
    // A missing event also gives the empty string; the null test must stay in front, because the
    // start date is read through the same pointer.
    const auto event = GameEventController::Instance().GetGameEventData(GameEventType::Gladiator);
    return event && !GladiatorController::IsSeasonOn() ? std::to_string(event->WrappedDTO()->StartDate) : std::string();
}

// Only the last seen start date is stored, so a different date counts as a new season, whether it
// is earlier or later.
bool GladiatorController::IsSeasonNew() {
    const std::string current = SeasonToTell();
    return !current.empty() && UserPlayerPrefs::GetString(Constant::PlayerPref::LastGladiatorsEventSeenID) != current;
}

void GladiatorController::MarkSeasonSeen() {
    // Without this return, a call during a season would overwrite the stored date with an empty
    // string.
    if (!IsSeasonNew()) return;
    // Must be stored before the refresh is requested, because the red dot rule reads this
    // preference through IsSeasonNew.
    UserPlayerPrefs::SetString(Constant::PlayerPref::LastGladiatorsEventSeenID, SeasonToTell());
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewGladiatorEventStarted);
}

// One win by one gladiator is enough. The list is empty until a status was loaded, so the answer
// is false until then.
bool GladiatorController::UserHasRewards() const {
    return !IsSeasonOn() && std::ranges::any_of(fighters, [](const GladiatorFighter& one) { return one.Wins > 0; });
}

// Player data

const GladiatorFighter* GladiatorController::GetGladiatorFighter(std::int64_t fighterID) const {
    // The returned pointer leads into the vector, which HandleStatus replaces. Use it at once and
    // don't keep it across a request; to hold on to a gladiator, copy its Fighter pointer instead.
    const auto found =
        std::ranges::find_if(fighters, [&](const GladiatorFighter& one) { return one.Fighter->ID() == fighterID; });
    return found == fighters.end() ? nullptr : &*found;
}

// Null means that the card isn't loaded, which can also happen for an equipped card while its
// request is still running.
DisciplinePointer GladiatorController::GetDiscipline(std::int64_t disciplineID) const {
    const auto found = disciplines.find(disciplineID);
    return found == disciplines.end() ? nullptr : found->second;
}

std::int32_t GladiatorController::GetStoreItemPurchaseCount(std::int32_t itemID) const {
    // Items without a purchase in this cycle have no entry, so a missing entry counts as 0.
    const std::int32_t* const count = bought.Find(itemID);
    return count ? *count : 0;
}

// Gladiators that still exist keep their object, because screens refer to it.
void GladiatorController::HandleStatus(const GetGladiatorStatusResponse& response) {
    // The new list is built separately because the loop still looks up the old gladiators in the
    // current one.
    std::vector<GladiatorFighter> told;
    for (const auto& record : response.Gladiators) {
        const GladiatorFighter* const held = GetGladiatorFighter(record->Fighter->Id);
        const FighterPointer fighter = held ? held->Fighter : std::make_shared<FighterInfo>(record->Fighter);
        // Only a kept object needs the new record; a new FighterInfo was just built from it.
        if (held) fighter->SetFighterSimpleDTO(record->Fighter);
        told.push_back({fighter, record->Fights, record->Wins, record->Rank, record->Score});
    }
    // Gladiators that the response doesn't mention drop out here. All fields are replaced before
    // the first event below, so listeners don't see new fighters next to an old registration or
    // old purchases.
    fighters = std::move(told);
    knowsStatus = true;
    isRegistered = response.IsRegistered;
    bought = response.GladiatorStoreItems;
    storeCycleEnd = CustomDate::ToDateTime(response.StoreCycleEnd);
    for (const GladiatorFighter& one : fighters) {
        LoadNewDisciplines(*one.Fighter);
        OnFighterDataUpdated(one);
    }
    // Both red dot rules depend on the registration, and one also on the list of gladiators, so
    // they are evaluated again after each status.
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::RecruitGladiatorFighter);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewGladiatorFightsAvailable);
    OnStatusUpdated();
}

void GladiatorController::LoadNewDisciplines(const FighterInfo& fighter) {
    // Skips empty slots and cards that are already cached. The others arrive through
    // AddOrUpdateDiscipline, which then announces the fighter once more with the card in place.
    for (const auto& [slot, discipline] : fighter.Disciplines())
        if (discipline.DisciplineId && !GetDiscipline(*discipline.DisciplineId))
            GetGladiatorDiscipline(*discipline.DisciplineId);
}

// Changes only the fighter itself. Fights, wins, rank and score come with the status and stay as
// they are.
void GladiatorController::UpdateFighterData(const Record<FighterSimpleDTO>& record) {
    const GladiatorFighter* const held = GetGladiatorFighter(record->Id);
    if (!held) return; // the next status will contain this fighter
    held->Fighter->SetFighterSimpleDTO(record);
    LoadNewDisciplines(*held->Fighter); // learned on another device
    OnFighterDataUpdated(*held);
}

// Skills of a fighter who isn't a cached gladiator are ignored, so callers needn't check first.
void GladiatorController::UpdateFighterSkills(const FighterSkillFullDTO& skill) {
    const GladiatorFighter* const held = GetGladiatorFighter(skill.FighterId);
    if (!held) return;
    held->Fighter->UpdateSkills(skill);
    OnFighterDataUpdated(*held);
}

// A known card is updated in its existing object, so everyone who holds the pointer sees the new
// values. A new card gets its own entry.
void GladiatorController::AddOrUpdateDiscipline(const DisciplineDTO& record) {
    if (const DisciplinePointer held = GetDiscipline(record.Id))
        held->Update(record);
    else
        disciplines[record.Id] = std::make_shared<UserDiscipline>(record);
    // Announces the fighters who carry this card, because their data changed with it. An empty
    // slot doesn't equal any id.
    for (const GladiatorFighter& one : fighters)
        for (const auto& [slot, discipline] : one.Fighter->Disciplines())
            if (discipline.DisciplineId == record.Id) OnFighterDataUpdated(one);
}

// Sets the flag from a successful answer without loading a status, so gladiators and purchases
// stay as they were.
void GladiatorController::SetRegisteredStatus(bool registered) {
    isRegistered = registered;
    OnStatusUpdated();
}

// Requests

void GladiatorController::GetGladiatorStatus(const Done& onComplete) {
    // Set when asking and not when the answer arrives, so repeated calls of FetchStatusOnce don't
    // send more requests meanwhile. A failed load counts too; knowsStatus is the flag that waits
    // for a real answer.
    hasFetchedStatus = true;
    const auto answered = [this, onComplete](const GetGladiatorStatusResponse& response) {
        // The cache is filled before the callback runs, so the caller can read the new status
        // directly.
        HandleStatus(response);
        onComplete(true);
    };
    Ask(Operations::GetGladiatorStatusOp, {},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

// Leaves hasFetchedStatus alone and reports to nobody. Results show only through the events that
// HandleStatus raises.
void GladiatorController::CatchUp() {
    Ask(Operations::GetGladiatorStatusOp, {},
        {.answered = {this, &GladiatorController::HandleStatus}, .failure = Failure::IsSilent});
}

GladiatorController::Done GladiatorController::ThenStatus(const Done& onComplete) {
    return {this, [this, onComplete](bool worked) {
                // A failed request passes straight on without a reload, because Send already
                // starts CatchUp in that case.
                if (!worked) return onComplete(false);
                // The lambda owns the loading cover, which therefore lasts as long as this
                // callback does, across the whole status request.
                const auto told = [onComplete, cover = PopupSystem::Instance().CoverWithLoading()](bool) {
                    onComplete(true); // the request itself succeeded, even if the status could not be loaded
                };
                GetGladiatorStatus({this, told});
            }};
}

// The red dot rule calls this repeatedly. While gladiators are locked the flag stays false, so the
// first call after the unlock still loads the status.
void GladiatorController::FetchStatusOnce() {
    if (!hasFetchedStatus && IsUnlocked()) GetGladiatorStatus();
}

// Without a completion callback, success is visible only through OnStatusUpdated. After a failure,
// CatchUp brings in the registration that the server has.
void GladiatorController::RegisterForGladiatorEvent() {
    Send(*this, Operations::RegisterForGladiatorEventOp, {}, {},
         {this, [this](const RegisterForGladiatorEventResponse&) { SetRegisteredStatus(true); }});
}

void GladiatorController::UnregisterForGladiatorEvent() {
    Send(*this, Operations::UnregisterForGladiatorEventOp, {}, {},
         {this, [this](const UnregisterForGladiatorEventResponse&) { SetRegisteredStatus(false); }});
}

void GladiatorController::RecruitGladiator(const RecruitableFighter& recruit, const Done& onComplete) {
    RecruitGladiatorRequest request;
    request.CityId = recruit.CityId;
    request.FirstName = recruit.FirstName;
    request.LastName = recruit.LastName;
    request.CustomisationAssetIds = recruit.AppearanceData.GetAssetIds();
    request.CustomAssetColors = recruit.AppearanceData.GetColoredAssets();
    request.Skills = recruit.Skills;
    request.Age = recruit.Age;
    request.Gender = recruit.Gender;
    request.Height = recruit.Height;
    request.NationalityId = recruit.NationalityId;
    request.SkinType = static_cast<std::int16_t>(recruit.AppearanceData.SkinType);
    request.Weight = recruit.Weight;
    // Left unset when the recruit has no background, so the server can tell that apart from a
    // chosen style.
    if (recruit.FighterBackground) request.FightStyle = static_cast<std::int16_t>(*recruit.FighterBackground);
    // The answer itself isn't read. The new gladiator enters the list with the status that
    // ThenStatus loads, so it is normally there when onComplete(true) runs, but not if that status
    // failed.
    Send(*this, Operations::RecruitGladiatorOp, std::move(request), ThenStatus(onComplete));
}

// The points come from the same helper as the preview on the skills page, so the request matches
// the step that the player saw. The cached fighter isn't changed here; that happens in
// UpdateFighterData, UpdateFighterSkills or a new status.
void GladiatorController::TrainFighter(std::int64_t fighterID, std::uint8_t skill, const Done& onComplete) {
    Send(*this, Operations::TrainGladiatorOp,
         {.FighterId = fighterID,
          .Points = GladiatorHelper::GetUpgradePoints(GladiatorUpgradeType::Skill, skill),
          .Skill = skill},
         onComplete);
}

void GladiatorController::AssignGladiatorDiscipline(std::int64_t fighterID, std::int32_t slot, std::int32_t discipline,
                                                    DisciplineRarity rarity, const Done& onComplete) {
    // Caches the new card if the response carries one. The fighter's slots aren't touched here;
    // they change with the fighter's record.
    const auto learned = [this](const AssignGladiatorDisciplineResponse& response) {
        if (response.Discipline) AddOrUpdateDiscipline(*response.Discipline);
    };
    Send(*this, Operations::AssignGladiatorDisciplineOp,
         {.FighterId = fighterID,
          .Slot = static_cast<std::uint8_t>(slot),
          .DisciplineId = discipline,
          .Rarity = static_cast<std::int32_t>(rarity)},
         onComplete, {this, learned});
}

void GladiatorController::GetGladiatorDiscipline(std::int64_t disciplineID, const Done& onComplete) {
    const auto answered = [this, onComplete](const GetGladiatorDisciplineResponse& response) {
        // An answer without a card leaves the cache alone but still reports success.
        if (response.Discipline) AddOrUpdateDiscipline(*response.Discipline);
        onComplete(true);
    };
    const auto failed = [this, disciplineID, onComplete](std::int16_t error) {
        // Only this error removes the card. After other errors the cached card stays, since they
        // don't show that it is gone.
        if (static_cast<CustomErrorCode>(error) == CustomErrorCode::GetGladiatorDisciplineFailed)
            disciplines.erase(disciplineID); // another device has replaced the card
        onComplete(false);
    };
    Ask(Operations::GetGladiatorDisciplineOp, {.DisciplineId = disciplineID},
        {.answered = {this, answered}, .failed = {this, failed}});
}

// Also loads the card after a failure: if only the response was lost, the server has changed it.
GladiatorController::Done GladiatorController::ThenDiscipline(std::int64_t disciplineID, const Done& onComplete) {
    return {this, [this, disciplineID, onComplete](bool worked) {
                // Reports true only if the change and the reload both worked. With worked = true
                // and isLoaded = false the caller gets false, although the server made the change.
                const auto loaded = [onComplete, worked](bool isLoaded) { onComplete(worked && isLoaded); };
                GetGladiatorDiscipline(disciplineID, {this, loaded});
            }};
}

// The request names only the stat; the card's id is needed to reload the card afterwards.
void GladiatorController::BoostStat(std::int64_t disciplineID, std::int64_t statID, const Done& onComplete) {
    Send(*this, Operations::BoostGladiatorDisciplineOp, {.DisciplineStatId = statID},
         ThenDiscipline(disciplineID, onComplete));
}

// Also asks without enough serum: the player may have paid already, and then lost the response or closed the game. Only
// the server knows that.
void GladiatorController::RerollStat(const UserDiscipline& card, std::int64_t statID,
                                     const Delegate<const std::vector<DisciplineStat>&>& onOffered) {
    // Copies the rarity instead of referring to the card, because the answer comes later and the
    // caller's card may be gone by then.
    const auto answered = [rarity = card.Rarity, statID, onOffered](const RerollGladiatorDisciplineResponse& response) {
        std::vector<DisciplineStat> stats;
        for (const auto& record : response.Stats)
            if (record->Id != statID) stats.emplace_back(*record, rarity, 0); // the old stat isn't an offer
        onOffered(stats);
    };
    // Calculated once, before asking, so that both failure paths agree. If the player can pay, the
    // error is shown as usual; if not, it stays silent and the ways to get serum are shown
    // instead. In neither case does onOffered run.
    const bool canPay = UserController::UserEconomy().CanBuy(
        GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::Reroll, static_cast<std::int32_t>(card.Rarity)));
    const auto failed = [canPay](std::int16_t) {
        if (!canPay) ShowWaysToGladiatorSerum();
    };
    Ask(Operations::RerollGladiatorDisciplineOp, {.DisciplineStatId = statID},
        {.answered = {this, answered},
         .failed = {this, failed},
         .failure = canPay ? Failure::IsTold : Failure::IsSilent});
}

// The second step after RerollStat, which only offers stats: the card changes when one is
// confirmed here, and is then reloaded.
void GladiatorController::KeepStat(std::int64_t disciplineID, std::int64_t statID, const Done& onComplete) {
    Send(*this, Operations::ConfirmGladiatorDisciplineRerollOp, {.DisciplineStatId = statID},
         ThenDiscipline(disciplineID, onComplete));
}

// The purchase count isn't raised locally; it comes with the status that is loaded afterwards.
void GladiatorController::BuyGladiatorStoreItem(std::int32_t itemID, const Done& onComplete) {
    Send(*this, Operations::BuyGladiatorStoreItemOp, {.ItemId = itemID}, ThenStatus(onComplete));
}

void GladiatorController::ClaimGladiatorReward(const Done& onComplete) {
    Send(*this, Operations::ClaimGladiatorRewardOp, {}, onComplete);
}

void GladiatorController::GetGladiatorHistory(const Delegate<const RecordList<GladiatorHistoryDTO>&>& onLoaded) {
    const auto answered = [onLoaded](const GetGladiatorHistoryResponse& response) {
        // The list isn't cached and belongs to the response, so the callback must copy what it
        // wants to keep. After a failure the callback doesn't run.
        onLoaded(response.GladiatorHistory);
    };
    Ask(Operations::GetGladiatorHistoryOp, {}, {.answered = {this, answered}});
}

void GladiatorController::StartFight(const FighterPointer& fighter) {
    // Holds the fighter by shared pointer, so it survives a status that arrives during the search
    // and drops it from the list.
    const auto found = [fighter](const GetFighterOpponentResponse& response) {
        // No opponent is a normal answer and not an error, so it gets its own message and no fight
        // is prepared.
        if (!response.FightOpponent)
            return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CouldntFindOpponents);
        FightManager& fights = FightManager::Instance();
        fights.SetLatestRankedOpponent(fighter->ID(), OpponentFoundWrapper(response, fighter->Division()));
        fights.PrepareFight({.Fighter = fighter,
                             .Opponent = std::make_shared<FighterInfo>(response.FightOpponent),
                             .Category = FightCategory::Gladiator});
    };
    Ask(Operations::GetFighterOpponentOp, {.FightCategory = FightCategory::Gladiator, .FighterId = fighter->ID()},
        {.answered = {this, found},
         .during = PopupSystem::Instance().CoverWithLoading(Screens_Popup::fight_lookingForOpponents)});
}

// Before the first status the player counts as not registered, so serum is removed then too.
ItemIdCounts GladiatorController::FilterGladiatorSerumFromRewards(const ItemIdCounts& rewards) const {
    return IsOngoingAndRegistered() ? rewards : GladiatorHelper::WithoutSerum(rewards);
}

// Hooks

FILL_HOOK(IsGladiatorFighter, [](std::int64_t fighterId) {
    // False for every fighter until a status was loaded, because the list is still empty.
    return GladiatorController::Instance().GetGladiatorFighter(fighterId) != nullptr;
});
FILL_HOOK(UpdateGladiator,
          [](const Record<FighterSimpleDTO>& record) { GladiatorController::Instance().UpdateFighterData(record); });
FILL_HOOK(UpdateGladiatorSkill,
          [](const FighterSkillFullDTO& skill) { GladiatorController::Instance().UpdateFighterSkills(skill); });
FILL_HOOK(WithoutGladiatorSerum, [](const ItemIdCounts& rewards) {
    return GladiatorController::Instance().FilterGladiatorSerumFromRewards(rewards);
});
FILL_HOOK(ShowWaysToGladiatorSerum, [] { PopupSystem::Instance().Show(Popups::GetGladiatorSerumPopup); });

FILL_HOOK(GladiatorDiscipline,
          [](std::int64_t cardId) { return GladiatorController::Instance().GetDiscipline(cardId); });

// The game loads the player's data again when it may have missed something, such as a response.
TAKE_PART(LoginBatchReceived, FeatureStage::Events, [](const LoginBatchResponse&) {
    // Only refreshes a status that was loaded before; the first load is left to FetchStatusOnce.
    if (GladiatorController::Instance().KnowsStatus()) GladiatorController::Instance().CatchUp();
});

// The status is first loaded when the hub opens.
static const RedDotRule somebodyToBuild(NotificationTypes::RecruitGladiatorFighter, [] {
    auto& gladiators = GladiatorController::Instance();
    // The rule itself starts the first load. Until the answer arrives the player counts as
    // unregistered and no dot shows; HandleStatus then asks for this rule to be evaluated again.
    gladiators.FetchStatusOnce();
    return IsUnlocked() && gladiators.IsOngoingAndRegistered() && gladiators.GladiatorFighters().empty();
});
// New fights since the last visit, or else since yesterday.
static const RedDotRule newFights(NotificationTypes::NewGladiatorFightsAvailable, [] {
    return IsUnlocked() && GladiatorController::Instance().IsOngoingAndRegistered() &&
           ServerDateTime::TimeHasExpired(UserPlayerPrefs::GetDateTime(
               Constant::PlayerPref::LastGladiatorsResetFightDate, GladiatorController::ResetFightsDate(), true));
});
static const RedDotRule newSeason(NotificationTypes::NewGladiatorEventStarted,
                                  [] { return IsUnlocked() && GladiatorController::IsSeasonNew(); });

}
