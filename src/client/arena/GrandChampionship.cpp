/*
 * Runs the championship on the client: it derives the season times from a game event row, sorts
 * the gym's fighters by registration status, and changes slots or buys tickets through server
 * requests. Whether a season is ongoing steers most of it, from who may register to whether
 * tickets are sold. Requests report back through a callback that gets true or false, and Register
 * chains several of them. The fight methods lead through popups to the search for an opponent.
 */
#include "client/arena/GrandChampionship.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/arena/ArenaFightersPrefs.h"
#include "client/arena/ArenaHooks.h"
#include "client/arena/Screens.h"
#include "client/fights/FightManager.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GameEventGSI.h"
#include "texts/Fights.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

using enum GcFighterRegistrationStatus;
using Fighters = GrandChampionship::Fighters;

// Null when the table has no championship event; the season methods then report no ongoing season
// and default times.
RowPointer<GameEventGRSI> Row() {
    return Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::ChampionshipDivision);
}

// Keeps the gym's order of fighters. A weightClass of 0 looks through all classes.
Fighters With(std::uint8_t weightClass, std::initializer_list<GcFighterRegistrationStatus> statuses) {
    Fighters found;
    for (const FighterPointer& fighter : GrandChampionship::GetGrandChampionFighters(weightClass))
        if (std::ranges::count(statuses, fighter->GrandChampionRegistrationStatus()) > 0) found.push_back(fighter);
    return found;
}

}

GrandChampionship& GrandChampionship::Instance() {
    return Session::Get<GrandChampionship>();
}

// Seasons

bool GrandChampionship::IsGrandChampionshipOngoing() {
    const auto row = Row();
    return row && row->IsOngoing(CustomDate::ServerNow());
}

DateTime GrandChampionship::GetCurrentChampionshipDivisionEndTime() {
    const auto row = Row();
    return row ? row->GetMostRecentInstanceEnd(CustomDate::ServerNow()) : DateTime();
}

DateTime GrandChampionship::GetNextChampionshipDivisionStartTime() {
    const auto row = Row();
    return row ? row->GetNextInstance(CustomDate::ServerNow()) : DateTime();
}

std::optional<DateTime> GrandChampionship::LastSeasonEnd() {
    // In a pause, the most recent instance is already the last season. During a season it would be
    // the running one, so the code below goes one instance back.
    if (!IsGrandChampionshipOngoing()) return GetCurrentChampionshipDivisionEndTime();
    // Needs no null check, because an ongoing season implies that the row exists.
    const auto row = Row();
    const DateTime last = row->GetPrevInstance(CustomDate::ServerNow());
    // An instance before the event's StartTime never took place, so the running season is the
    // first one and there is no last end.
    return last < row->StartTime ? std::nullopt : std::optional(row->GetMostRecentInstanceEnd(last));
}

DateTime GrandChampionship::NextTurn() {
    return IsGrandChampionshipOngoing() ? GetCurrentChampionshipDivisionEndTime()
                                        : GetNextChampionshipDivisionStartTime();
}

std::optional<std::int32_t> GrandChampionship::GetGrandChampionSeasonNumber() {
    const auto season = SeasonOfEvent(GameEventType::ChampionshipDivision);
    // In a pause the hook gives the last season, and the number meant here is that of the coming
    // one: after season 4 the pause already shows 5, and so does season 5 itself.
    return season ? std::optional(*season + (IsGrandChampionshipOngoing() ? 0 : 1)) : std::nullopt;
}

// Participants

Fighters GrandChampionship::GetGrandChampionFighters(std::uint8_t weightClass) {
    const Gym* const gym = Gym::Current();
    // Without a gym there are no fighters, so the callers see an empty list and need no check of
    // their own.
    if (!gym) return {};
    Fighters fighters = gym->GetGrandChampionshipFighters();
    if (weightClass != 0)
        std::erase_if(fighters, [&](const FighterPointer& one) { return one->WeightclassID() != weightClass; });
    return fighters;
}

// Registered fighters come first. In a pause, those registered for the previous season follow as
// suggestions, although they hold no slot yet.
Fighters GrandChampionship::Contenders(std::uint8_t weightClass) {
    Fighters contenders = With(weightClass, {Registered});
    if (IsGrandChampionshipOngoing()) return contenders;
    const Fighters suggested = With(weightClass, {PreviouslyRegistered});
    contenders.insert(contenders.end(), suggested.begin(), suggested.end());
    return contenders;
}

// During a season, only fighters who have never had a slot.
Fighters GrandChampionship::Candidates(std::uint8_t weightClass) {
    // In a pause, previously registered fighters are left out, because Contenders already lists
    // them as suggestions.
    return IsGrandChampionshipOngoing() ? With(weightClass, {NeverRegistered})
                                        : With(weightClass, {NeverRegistered, NotRegistered});
}

// Only registered fighters use up slots here; suggested ones don't count against the limit.
bool GrandChampionship::CheckGrandChampionAvailableRegister(std::uint8_t weightClass) {
    return UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague) &&
           std::ssize(With(weightClass, {Registered})) < grandChampionAvailableSlotsPerWeightClass &&
           !Candidates(weightClass).empty();
}

bool GrandChampionship::IsRegistrationAvailable() {
    for (const FighterPointer& fighter : GetGrandChampionFighters()) {
        const std::uint8_t weightClass = fighter->WeightclassID();
        // A weight class with nothing but suggested fighters has no candidates, so the first check
        // below fails for it. Such a fighter can still be confirmed while a slot is free, which
        // the second check covers.
        const bool isSuggested =
            !IsGrandChampionshipOngoing() && fighter->GrandChampionRegistrationStatus() == PreviouslyRegistered;
        if (CheckGrandChampionAvailableRegister(weightClass) ||
            (isSuggested && std::ssize(With(weightClass, {Registered})) < grandChampionAvailableSlotsPerWeightClass))
            return true;
    }
    return false;
}

// Must run after the turn: an ongoing season means that the registration time has just ended, and
// a pause means that the fight time has.
void GrandChampionship::TellOfTurn() {
    const auto leave = [] {
        ScreensManager::Instance().OpenOrReturn(Screens::Fight_ArenaFightMode_ArenaLandingScreen);
    };
    PopupSystem::Instance().ShowMessagePopup(IsGrandChampionshipOngoing()
                                                 ? Screens_Popup::GrandChampionRegistrationTimeup
                                                 : Screens_Popup::GrandChampionFightTimeup,
                                             {this, leave});
}

void GrandChampionship::Change(std::int64_t fighterID, bool isRegistered, const Delegate<bool>& onComplete) {
    // The refresh comes before onComplete, since a change of slots can change whether the red dot
    // for registration applies.
    const auto settled = [onComplete] {
        NotificationManager::Instance().RequestRefreshNotification(
            NotificationTypes::GrandChampionAvailableFighterToRegister);
        onComplete(true);
    };
    Ask(Operations::ChangeGcRegistrationOp, {.FighterId = fighterID, .IsRegistered = isRegistered},
        {.settled = {this, settled}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

// A suggested fighter doesn't occupy a slot, so they are removed last. If the new fighter can't register, the
// registered one gets the slot back.
void GrandChampionship::Register(const FighterPointer& fighter, const Delegate<bool>& onComplete,
                                 const FighterPointer& instead) {
    if (!instead) return Change(fighter->ID(), true, onComplete);
    if (instead->GrandChampionRegistrationStatus() != Registered) {
        // If the new fighter can't join, the suggested one stays untouched. Otherwise the caller
        // gets the result of removing the suggested one.
        const auto joined = [this, instead, onComplete](bool succeeded) {
            succeeded ? Change(instead->ID(), false, onComplete) : onComplete(false);
        };
        return Change(fighter->ID(), true, {this, joined});
    }
    // Reports false after giving the slot back, whatever the outcome of that second change,
    // because the new fighter didn't get in either way.
    const auto registered = [this, instead, onComplete](bool succeeded) {
        if (succeeded) return onComplete(true);
        Change(instead->ID(), true, {this, [onComplete](bool) { onComplete(false); }});
    };
    const auto freed = [this, fighter, registered, onComplete](bool succeeded) {
        if (!succeeded) return onComplete(false);
        Change(fighter->ID(), true, {this, registered});
    };
    // The slot is freed first, as the weight class may be full. On success the calls run from here
    // to freed, then to registered, and end with onComplete(true); if freeing fails, nothing has
    // changed and the chain stops.
    Change(instead->ID(), false, {this, freed});
}

void GrandChampionship::Unregister(const FighterPointer& fighter, const Delegate<bool>& onComplete) {
    Change(fighter->ID(), false, onComplete);
}

// Tickets

RowPointer<GrandChampionPackagesGRSI> GrandChampionship::GCTicketPackageStorageData() {
    const auto row = Storage::GetGrid<GrandChampionPackagesGSI>()->GetTypeData(CurrencyType::ChampionshipTicket);
    // Callers have to handle the null row; the purchase below gives up with false.
    if (!row) Log::e("Can't find ChampionshipTicket in storage.");
    return row;
}

void GrandChampionship::ProceedBuyGrandChampionshipTickets(std::int64_t fighterID, const Delegate<bool>& onComplete) {
    const auto package = GCTicketPackageStorageData();
    if (!package) return onComplete(false);
    PopupSystem& popups = PopupSystem::Instance();
    // This check shows its own popup when the player can't afford the package, so only the result
    // is left to report.
    if (!UserController::UserEconomy().CheckIfCanBuyWithPopup(package->PriceInCountableItems)) return onComplete(false);
    // Tickets are sold only during a season. In a pause the player gets a message, and onComplete
    // hears false once it closes.
    if (!IsGrandChampionshipOngoing())
        return popups.ShowMessagePopup(Screens_Popup::SeasonPauseCantPurchase,
                                       {this, [onComplete] { onComplete(false); }});
    // The caller hears of the success only after the reward popup, so whatever it shows next
    // doesn't cover the reward.
    const auto bought = [this, onComplete, package] {
        const ItemIdCount tickets{CurrencyType::ChampionshipTicket, static_cast<std::int32_t>(package->Value)};
        PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{.items = {tickets}},
                                     {this, [onComplete] { onComplete(true); }});
    };
    Ask(Operations::BuyChampionshipTicketOp, {.FighterId = fighterID},
        {.settled = {this, bought}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

// Fights and winners

bool GrandChampionship::TryToStartGrandChampionFight(const FighterPointer& fighter, const Delegate<>& onPopupClose) {
    // False means that no popup was opened, so onPopupClose won't run in that case.
    if (fighter->GrandChampionRegistrationStatus() != Registered) {
        Log::e("Can't start Fight because fighter with id:(" + std::to_string(fighter->ID()) + ") not registered");
        return false;
    }
    const auto join = [fighter, onPopupClose] {
        PopupSystem::Instance().Show(Popups::JoinGrandChampionPopup, fighter, onPopupClose);
    };
    // A division-up popup that hasn't been seen goes first, and the join popup follows from its
    // callback. Passing false asks without setting the current division.
    if (ArenaFightersPrefs::Instance().HasNotSeenDivisionUpPopup(fighter->ID(), fighter->Division(), false))
        PopupSystem::Instance().Show(Popups::GCDivisionUpPopup, fighter, {this, join});
    else
        join();
    return true;
}

void GrandChampionship::FindOpponent(const FighterPointer& fighter) {
    ScreensManager::Instance().Open(Screens::Fight_Quick_QuickfightFound,
                                    Pairing{.Fighter = fighter, .Category = FightCategory::QuickFightRanked});
}

void GrandChampionship::FightOn(const FighterPointer& fighter) {
    // Without a ticket, the join popup takes over; the result is dropped because there is nothing
    // left to do here if it fails.
    if (!fighter->HasGCTickets()) return void(TryToStartGrandChampionFight(fighter, {}));
    PopupSystem::Instance().ShowConfirmationPopupWithCost(
        Screens_Breakdown::JoinAnotherGrandChampion,
        {this,
         [fighter] {
             // Checked after the confirmation rather than before, since the fighter's state may
             // change while the popup is open.
             if (FightManager::IsReady(fighter, FightCategory::QuickFightRanked)) FindOpponent(fighter);
         }},
        {}, ItemIdCounts{{CurrencyType::ChampionshipTicket, 1}}, Balance::IsHidden);
}

void GrandChampionship::ShowGrandChampionWinnersScreen(const Delegate<>& onClose) {
    // Keeps a second call from stacking the same screen; onClose isn't called then.
    if (ScreensManager::Instance().ContainsScreenType(Screens::GrandChampionWinnersScreen)) return;
    const auto answered = [onClose](const GetGcWinnersResponse& response) {
        // With no screen to close, onClose runs at once, so a caller waiting to continue isn't
        // held up. A failed request does the same.
        if (response.Winners.empty()) return onClose(); // no winners yet
        ScreensManager::Instance().Open(Screens::GrandChampionWinnersScreen,
                                        GrandChampionWinners{response.Winners, response.Season, onClose});
    };
    Ask(Operations::GetGcWinnersOp, {},
        {.answered = {this, answered},
         .failed = {this, [onClose](std::int16_t) { onClose(); }},
         .during = PopupSystem::Instance().CoverWithLoading()});
}

// A fighter without tickets may still go on if there are purchases left, because a ticket can then
// be bought.
FILL_HOOK(MayFightOnForChampionship, [](const FighterPointer& fighter) {
    return GrandChampionship::IsGrandChampionshipOngoing() &&
           fighter->GrandChampionRegistrationStatus() == Registered &&
           (fighter->HasGCTickets() || fighter->HasGCPurchasesLeft());
});

// Registers the rule when the program starts. It uses the same notification type that Change
// refreshes, which ties the red dot to each successful change of registration.
static const RedDotRule registration(NotificationTypes::GrandChampionAvailableFighterToRegister,
                                     [] { return GrandChampionship::IsRegistrationAvailable(); });

}
