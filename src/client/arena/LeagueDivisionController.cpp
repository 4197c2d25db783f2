/*
 * Supplies the divisions sorted by trophies, a fighter's season group and the steps before a
 * ranked fight. Handlers registered in the constructor receive server events, refresh the red dot,
 * store a new season end and tell listeners whose matchup changed. The rules about the game plan
 * start from one moment, the fight's start minus the configured lock-in span. PrepareForOpponent
 * notifies the server first and opens the pages only after its answer.
 */
#include "client/arena/LeagueDivisionController.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/arena/ArenaFightersPrefs.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>

namespace tolvex {

LeagueDivisionController& LeagueDivisionController::Instance() {
    return Session::Get<LeagueDivisionController>();
}

// Server events reach this class only after this constructor has run, so Begin asks for the
// instance without waiting for a screen to need it.
LeagueDivisionController::LeagueDivisionController() {
    CustomNetwork::SubscribeEvent(CustomEventCode::ArenaMatchupChanged,
                                  {this, &LeagueDivisionController::OnArenaMatchupChanged});
    CustomNetwork::SubscribeEvent(CustomEventCode::ArenaSeasonEnded, {this, &OnArenaSeasonEnded});
}

// Divisions

std::vector<LeagueDivisionController::Division> LeagueDivisionController::LeagueDivisions() {
    const auto& rows = Storage::GetGrid<LeagueDivisionsGSI>()->Values();
    std::vector<Division> divisions(rows.begin(), rows.end());
    // GetNextDivision takes the first match and therefore needs rising trophies. Divisions with
    // equal trophies keep their order from the grid.
    std::ranges::stable_sort(divisions, {}, [](const Division& division) { return division.second->Trophies; });
    return divisions;
}

RowPointer<LeagueDivisionsGRSI> LeagueDivisionController::GetDivisionData(std::int32_t divisionID) {
    // An unknown ID is logged and the null row is still returned, so callers have to check it.
    const auto row = Storage::GetGrid<LeagueDivisionsGSI>()->Get(divisionID);
    if (!row) Log::e("Can't find this division ID " + std::to_string(divisionID));
    return row;
}

std::optional<LeagueDivisionController::Division> LeagueDivisionController::GetNextDivision(double trophiesAmount) {
    // The comparison is strict, so an amount exactly on a threshold gives the division above it.
    // With thresholds 0, 100 and 200, an amount of 100 gives the division at 200, and 200 gives
    // nothing.
    for (const Division& division : LeagueDivisions())
        if (division.second->Trophies > trophiesAmount) return division;
    return std::nullopt;
}

std::string LeagueDivisionController::GetDivisionIconSpriteName(const LeagueDivisionsGRSI& division) {
    return "Icon_ProLeague_" + division.LocKey;
}

// Groups

void LeagueDivisionController::GetArenaSeasonGroups(const FighterPointer& fighter,
                                                    const Delegate<const Group&>& onComplete) {
    const auto answered = [fighter, onComplete](const GetArenaSeasonMatchupsResponse& response) {
        onComplete(std::make_shared<ArenaSeasonGroup>(response, fighter));
    };
    Ask(Operations::GetArenaSeasonMatchupsOp, {.FighterId = fighter->ID()},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(nullptr); }}});
}

void LeagueDivisionController::OnArenaMatchupChanged(const ParameterDictionary& parameters) {
    NotificationManager::Instance().DownloadRedDotData(RedDotType::ArenaNextFightStart);
    OnArenaMatchupChangedForFighter(ServerOperationMapper::Get<ArenaMatchupChangedDTO>(parameters).FighterId);
}

void LeagueDivisionController::OnArenaSeasonEnded(const ParameterDictionary& parameters) {
    const auto change = ServerOperationMapper::Get<ArenaSeasonEndedDTO>(parameters);
    // Without a new end date in the message, the stored date and the red dot stay as they are.
    if (change.NewSeasonEnd == 0) return;
    UserController::CurrentUserData().UpdateArenaSeasonEndDate(change.NewSeasonEnd);
    NotificationManager::Instance().DownloadRedDotData(RedDotType::ArenaNextFightStart);
}

// Next fight

DateTime LeagueDivisionController::GetGamePlanLockedInDate(DateTime fightStart) {
    // For a fight at 18:00 and a lock-in span of one hour, the plan closes at 17:00.
    return fightStart - ConfigHelper::GetTimeSpan(ConfigTypes::arena_gameplan_lockin);
}

bool LeagueDivisionController::IsAllowedToSetGameplan(DateTime fightStart) {
    return !ServerDateTime::TimeHasExpired(GetGamePlanLockedInDate(fightStart));
}

ArenaFightState LeagueDivisionController::GetFightState(DateTime fightStart) {
    // The start is tested first because the lock-in moment lies before it: once the fight has
    // begun, the second test alone would report GamePlanLockedIn.
    if (ServerDateTime::TimeHasExpired(fightStart)) return ArenaFightState::OngoingFight;
    return IsAllowedToSetGameplan(fightStart) ? ArenaFightState::CanSetGamePlan : ArenaFightState::GamePlanLockedIn;
}

void LeagueDivisionController::PrepareForOpponent(const FighterPointer& myFighter, const FighterPointer& opponent,
                                                  DateTime fightStart, const Delegate<bool>& onDone,
                                                  const Delegate<>& onTimeUp) {
    const DateTime lockIn = GetGamePlanLockedInDate(fightStart);
    // The time is checked after the answer, because the plan may lock while the request is under
    // way. In that case both delegates run; a failed request runs only onDone.
    const auto answered = [=, this](const NotifyArenaFightPreparationResponse&) {
        if (!ServerDateTime::TimeHasExpired(lockIn)) return OpenPages(myFighter, opponent, lockIn, onDone, onTimeUp);
        onDone(false);
        onTimeUp();
    };
    Ask(Operations::NotifyArenaFightPreparationOp, {.OpponentId = opponent->ID()},
        {.answered = {this, answered}, .failed = {this, [onDone](std::int16_t) { onDone(false); }}});
}

void LeagueDivisionController::OpenPages(const FighterPointer& myFighter, const FighterPointer& opponent,
                                         DateTime lockIn, const Delegate<bool>& onDone, const Delegate<>& onTimeUp) {
    // Leaves the pages before telling the caller, so that the step back can't close something that
    // onTimeUp opens.
    const auto timeUp = [onTimeUp] {
        ScreensManager::Instance().OpenPreviousBundleScreen();
        onTimeUp();
    };
    // The red dot is marked as seen only if the pages opened; otherwise the player would lose the
    // hint without having seen the plan.
    const auto opened = [=](bool isOpen) {
        onDone(isOpen);
        if (isOpen)
            ArenaFightersPrefs::Instance().MarkTheLastSetGameplanForFighterRedDotAsSeen(myFighter->ID(),
                                                                                        NextFightWithOpenPlan());
    };
    NavigationBundlesHelper::OpenUntilPlansClose({.kind = InfoBundleType::RANKEDPVP,
                                                  .fighter = myFighter,
                                                  .opponent = opponent,
                                                  .category = FightCategory::QuickFightRanked,
                                                  .hidesTalents = true},
                                                 lockIn, {this, timeUp}, {this, opened});
}

std::optional<DateTime> LeagueDivisionController::NextFightWithOpenPlan() {
    // The number is not a count here but the start of the fight in a form that CustomDate
    // converts; 0 stands for no such fight.
    const std::int32_t next = NotificationManager::GetNumberOfUnseenEvents(RedDotType::ArenaNextFightStart);
    return next == 0 ? std::nullopt : std::optional(CustomDate::ToDateTime(next));
}

static void Begin() {
    LeagueDivisionController::Instance();
}
TAKE_PART(InitializeControllers, FeatureStage::Fights, &Begin);

// The start is tested first, since the other two conditions need it. The dot goes out when the
// plan locks, even if the player never opened it.
static const RedDotRule gamePlan(NotificationTypes::ArenaNextFightStart, [] {
    const auto next = LeagueDivisionController::NextFightWithOpenPlan();
    return next && LeagueDivisionController::IsAllowedToSetGameplan(*next) &&
           ArenaFightersPrefs::Instance().HaveAnyLastTimeUnseenRedDotForSetGamePlan(next);
});

}
