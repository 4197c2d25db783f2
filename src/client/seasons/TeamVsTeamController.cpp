/*
 * Keeps the client's picture of the season for the player's team: its fighters, the matches by id,
 * the last and next match, and the tournament. Server events and answers flow in here, change the
 * shared objects and then raise events for the listeners. The flag isBehind marks that data may be
 * out of date; ForceRefreshCachedData clears it and asks anew once there are a season and a team.
 * Requests for the same match, or for the list, are merged, so several callers share one answer.
 * The rules at the end decide which red dots a team member sees.
 */
#include "client/seasons/TeamVsTeamController.h"

#include "base/core/CallAll.h"
#include "base/core/Process.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/link/ReadFirst.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

using enum TeamVsTeamPhase;
using enum TeamVsTeamFighterStatus;

UserTeam& Own() {
    return UserController::UserTeam();
}

bool IsOwned(std::int64_t fighterID) {
    // Without a gym nothing counts as owned.
    return Gym::Current() && Gym::Current()->IsFighterOwned(fighterID);
}

bool AreMatchesOn() {
    // Compares the phases by their order, so Qualification and the phases after it must have the
    // higher values. None is not among them, which is why the next function tests for it
    // separately.
    return SeasonClock::GetCurrentPhase() >= Qualification;
}

bool AreMatchesOnOrOver() {
    return AreMatchesOn() || SeasonClock::GetCurrentPhase() == None;
}

// Pages that a player without a team must not stay on; HandleTeamChanged closes them.
constexpr std::array<VekScreen_Type, 9> forMembers{Screens::TeamVsTeam_RegistrationScreen,
                                                   Screens::FighterSelect_TVTRegistrationFighterSelect,
                                                   Screens::TeamVsTeam_PassiveRosterReviewScreen,
                                                   Screens::TeamVsTeam_ApplicantListScreen,
                                                   Screens::TeamVsTeam_FaceOffScreen,
                                                   Screens::TeamVsTeam_PassiveRosterScreen,
                                                   Screens::TeamVsTeam_TVTRosterOverviewScreen,
                                                   Screens::TeamVsTeam_DivisionLadderScreen,
                                                   Screens::TeamVsTeam_TVTDivisionLeaderboard};

// Finds the id of the reward row for reaching a division. Rows of other game events may use the
// same milestone number, so the event type is compared too.
std::optional<std::int32_t> MilestoneOf(std::int32_t division) {
    for (const auto& [id, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values())
        if (row->EventId == static_cast<std::int32_t>(GameEventType::TeamVsTeam) && row->Milestone == division)
            return id;
    return std::nullopt;
}

}

TeamVsTeamController& TeamVsTeamController::Instance() {
    return Session::Get<TeamVsTeamController>();
}

// Subscribes to everything that can make the held data out of date. Roster changes carry their
// data with them, while a match update brings just an id, and the match is then asked for.
TeamVsTeamController::TeamVsTeamController() : seenStatus(LastFighterStatusUpdateDatePrefs::Load()) {
    const auto hear = [this](CustomEventCode code, auto handle) {
        CustomNetwork::SubscribeEvent(code, {this, handle});
    };
    hear(CustomEventCode::TeamVsTeamRosterChanged, [this](const ParameterDictionary& parameters) {
        OnTVTRosterChanged(ServerOperationMapper::Get<TeamVsTeamRosterChangedDTO>(parameters));
    });
    hear(CustomEventCode::TeamVsTeamRosterFighterRemoved, [this](const ParameterDictionary& parameters) {
        OnRosterFighterRemoved(ServerOperationMapper::Get<TeamVsTeamRosterChangedDTO>(parameters).FighterId);
    });
    hear(CustomEventCode::TeamVsTeamBrackedUpdated, [this](const ParameterDictionary& parameters) {
        RefreshBracket(ServerOperationMapper::Get<TeamVsTeamBrackedUpdatedDTO>(parameters).Id);
    });
    // A new season makes the matches, the ids and the tournament of the former one worthless.
    GameEventController::Instance().OnEventStarted += {this, [this](GameEventType type, const auto&) {
                                                           if (type == GameEventType::TeamVsTeam) Forget();
                                                       }};
    // Does nothing unless isBehind is set. It catches up when the season's data comes in after an
    // earlier attempt had to give up for lack of it.
    GameEventController::Instance().OnGameEventsUpdated += {this, [this](const auto&) { ForceRefreshCachedData(); }};
    OnEventsConnected() += {this, [this] {
                                // Changes that were sent while there was no connection have been
                                // missed, so the held data can't be relied on.
                                isBehind = true;
                                ForceRefreshCachedData();
                            }};
    Own().OnTeamChanged += {this, &TeamVsTeamController::HandleTeamChanged};
}

// Creating the instance early matters, because its constructor subscribes to the server's events.
TAKE_PART(InitializeControllers, FeatureStage::Social, [] { TeamVsTeamController::Instance(); });
TAKE_PART(LoginBatchReceived, FeatureStage::Social,
          [](const LoginBatchResponse&) { TeamVsTeamController::Instance().ForceRefreshCachedData(); });

// Game events

void TeamVsTeamController::Forget() {
    matchups.Clear();
    tournament.reset();
    lastMatchupID.reset();
    nextMatchupID.reset();
    // Set before the refresh, which would otherwise return at once. Without a team it stays set
    // for later.
    isBehind = true;
    ForceRefreshCachedData();
}

// Forgets the former team's data and rewards. The server paid the waiting rewards when the player left. If an officer has
// removed the player, pages for members may be open.
void TeamVsTeamController::HandleTeamChanged() {
    const auto season = SeasonClock::TeamVsTeamEventData();
    // Rewards are cleared only if the player is now without a team, not when they have moved to
    // another one.
    if (season && !Own().IsOnTeam()) season->ClearRewards();
    team.ClearTeamVsTeamData();
    // Comes before the check below, so the data of a new team is asked for at once.
    Forget();
    if (Own().IsOnTeam()) return;
    ScreensManager& screens = ScreensManager::Instance();
    // The open page is left first; the loop below then takes the remaining pages out of the stack,
    // so that going back doesn't lead to them.
    if (screens.CurrentScreenTypeIsOneOf(forMembers))
        screens.ReturnToScreentype(Screens::TeamVsTeam_LandingScreen, Screens::Main);
    for (const VekScreen_Type page : forMembers)
        screens.RemoveScreenFromStack(page); // another page may cover it
}

void TeamVsTeamController::ForceRefreshCachedData() {
    // The flag stays set when the season or the team is missing, so a later call still does the
    // work.
    if (!isBehind || !SeasonClock::TeamVsTeamEventData() || !Own().IsOnTeam()) return;
    // Cleared before the answers arrive, so that further calls in the meantime don't ask for the
    // same data again.
    isBehind = false;
    Ask(Operations::GetTeamVsTeamRosterOp, {},
        {.answered = {this, &TeamVsTeamController::HandleRoster}, .failure = Failure::IsSilent});
    // Before the qualification there are no matches to ask for.
    if (!AreMatchesOn()) return;
    RefreshLastAndNextMatchupIDs();
    bool isSummaryOnly = false;
    // Fully loaded matches are asked for one by one, as the list holds no fighters or fights. For
    // the others a single request for the list is enough.
    for (const auto& [id, matchup] : matchups)
        if (matchup->IsFullyLoaded())
            GetTeamVsTeamBracket(id, {}, true);
        else
            isSummaryOnly = true;
    if (isSummaryOnly) GetListOfTeamVsTeamMatchups({});
}

void TeamVsTeamController::OnTVTRosterChanged(const TeamVsTeamRosterChangedDTO& told) {
    // Changes to other teams' fighters skip this block, but may still concern a held match, which
    // is refreshed below.
    const auto& record = told.TvtFighter;
    if (record && record->Fighter && Own().IsUserTeam(record->Fighter->TeamId)) {
        team.UpdateTVTFighter(record);
        const TeamFighterPointer fighter = team.GetTVTFighterData(told.FighterId);
        // Done before listeners are told, so they don't find two assigned fighters in a weight
        // class.
        StepBackFor(*fighter);
        OnRosterStatusUpdated();
        // The dot for a changed status is asked for only from the Approval phase on, and just for
        // the player's own fighters in the passive roster.
        if (IsOwned(told.FighterId) && SeasonClock::GetCurrentPhase() >= Approval && fighter->IsInPassiveRoster()) {
            seenStatus.AddNewEntry(told.FighterId, seenStatus.GetLastTimeCheckDefault());
            NotificationManager::Instance().DownloadRedDotData(RedDotType::TvtFighterStatus);
        }
    }
    RefreshMatchupOf(told.FighterId);
}

// Only one fighter is assigned per weight class. The previous one becomes a reserve again.
void TeamVsTeamController::StepBackFor(const TeamVsTeamFighterData& assigned) {
    // Does nothing unless the fighter is assigned, so callers may pass any fighter whose status
    // has changed.
    if (assigned.Status != Assigned) return;
    for (const auto& other : team.GetTVTFightersWithWeightClassAndStatus(assigned.WeightClass(), Assigned))
        if (other->ID() != assigned.ID()) other->Status = Accepted;
}

// A fighter can be in several held matches, and just the one that starts last is loaded again:
// with matches on Monday and Wednesday, that is Wednesday's. Without such a match nothing is
// asked.
void TeamVsTeamController::RefreshMatchupOf(std::int64_t fighterID) {
    MatchupPointer latest;
    for (const auto& [id, matchup] : matchups)
        if (matchup->FighterIsInvolved(fighterID) &&
            (!latest || latest->BracketStartTime() < matchup->BracketStartTime()))
            latest = matchup;
    if (latest) GetTeamVsTeamBracket(latest->ID(), {}, true);
}

void TeamVsTeamController::OnRosterFighterRemoved(std::int64_t fighterID) {
    // Unknown fighters raise no event, since nothing changes for the listeners.
    if (!team.GetTVTFighterData(fighterID)) return;
    team.RemoveTVTFighter(fighterID);
    OnRosterStatusUpdated();
}

void TeamVsTeamController::RefreshBracket(std::int64_t bracketID) {
    const MatchupPointer matchup = GetMatchup(bracketID);
    // A match that is neither held nor the team's next one is of no interest. Without a next id
    // the comparison is unequal as well.
    if (!matchup && bracketID != nextMatchupID) return;
    // For a match known only by its summary, the list brings all that is held of it.
    if (matchup && !matchup->IsFullyLoaded()) return GetListOfTeamVsTeamMatchups({});
    const auto updated = [this](const MatchupPointer& fresh) {
        // The next match is over, so it becomes the last one: both ids are asked for again, and so
        // is the red dot for a fight not yet seen. The match is null when the request failed.
        if (!fresh || fresh->ID() != nextMatchupID || fresh->GetCurrentState() != TVTMatchupState::Expired) return;
        RefreshLastAndNextMatchupIDs();
        NotificationManager::Instance().DownloadRedDotData(RedDotType::TvtFight);
    };
    // Forced, because a loaded match would otherwise be handed back unchanged.
    GetTeamVsTeamBracket(bracketID, {this, updated}, true);
}

// The team's fighters

void TeamVsTeamController::HandleRoster(const GetTeamVsTeamRosterResponse& response) {
    team.FillTVTFightersData(response.Fighters);
    OnRosterStatusUpdated();
}

void TeamVsTeamController::GetTeamVsTeamRoster(const Delegate<bool>& onComplete) {
    const auto answered = [this, onComplete](const GetTeamVsTeamRosterResponse& response) {
        // The fighters are stored before the caller is told, so it can read them from the team
        // right away.
        HandleRoster(response);
        onComplete(true);
    };
    Ask(Operations::GetTeamVsTeamRosterOp, {},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

void TeamVsTeamController::ChangeTeamVsTeamFighterStatus(std::int64_t fighterID, TeamVsTeamFighterStatus status,
                                                         const Delegate<bool>& onComplete) {
    // Nothing changes here until the server has agreed. Then the status is set, a previously
    // assigned fighter steps back, and the listeners are told before the caller.
    const auto answered = [=, this](const ChangeTeamVsTeamFighterStatusResponse&) {
        // Marked before the listeners are told, and also when the fighter is not held yet.
        if (IsOwned(fighterID)) MarkStatusSeen(fighterID);
        const TeamFighterPointer fighter = team.GetTVTFighterData(fighterID);
        // Only the whole roster brings the data of a fighter that is not held yet. The caller's
        // delegate is passed on and answered when the roster is there.
        if (!fighter) return GetTeamVsTeamRoster(onComplete); // a new fighter
        fighter->Status = status;
        StepBackFor(*fighter);
        OnRosterStatusUpdated();
        // A match's roster is filled from its own response, so changing the team's fighter is not
        // enough.
        RefreshMatchupOf(fighterID);
        onComplete(true);
    };
    Ask(Operations::ChangeTeamVsTeamFighterStatusOp, {.FighterId = fighterID, .Status = status},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

std::int32_t TeamVsTeamController::MaxSizeOfPassiveRosterPerWeightclass() {
    return ConfigHelper::GetInt(ConfigTypes::accepted_fighters_in_passive_roster_max_count);
}

void TeamVsTeamController::AddFighterToPassiveRoster(const TeamFighterPointer& fighter) {
    // Fighters who are accepted or assigned already are left as they are.
    if (!fighter || fighter->Status != Available) return;
    // Counts accepted fighters but not the assigned one. With a limit of 3 and 3 accepted, the
    // popup is shown and nothing is sent.
    if (std::ssize(team.GetTVTFightersWithWeightClassAndStatus(fighter->WeightClass(), Accepted)) >=
        MaxSizeOfPassiveRosterPerWeightclass())
        return PopupSystem::Instance().ShowMessagePopup(Screens_ApplicantListScreen::NeedToRemoveOneFighter);
    ChangeTeamVsTeamFighterStatus(fighter->ID(), Accepted, {});
}

void TeamVsTeamController::RemoveFighterFromPassiveRoster(const TeamFighterPointer& fighter) {
    // An assigned fighter isn't removed this way; the status has to be Accepted.
    if (fighter && fighter->Status == Accepted) ChangeTeamVsTeamFighterStatus(fighter->ID(), Available, {});
}

void TeamVsTeamController::MarkStatusSeen(std::int64_t fighterID) {
    // The server's clock may be a little ahead; otherwise the player would be told of their own choice.
    seenStatus.AddNewEntry(fighterID, CustomDate::ServerNow() + TimeSpan::FromSeconds(1));
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::TVTYourFighterStatusChanged);
}

bool TeamVsTeamController::HaveUnSeenStatusUpdate(const TeamVsTeamFighterData& fighter) const {
    // Other members' fighters are left out, since the player is told only about their own.
    return IsOwned(fighter.ID()) &&
           seenStatus.HaveUnSeenLastFighterStatusUpdate(team, fighter.ID(), fighter.LastSignificantUpdate());
}

bool TeamVsTeamController::CheckIfMemberHasFighterParticipatingInTvT(std::int64_t memberID) const {
    // Before the qualification an assigned fighter doesn't count as participating.
    return AreMatchesOn() &&
           std::ranges::count(team.GetMemberTVTFightersData(memberID), Assigned, &TeamVsTeamFighterData::Status) > 0;
}

// Tells what the team's season would lose with this member. The strongest reason is tested first:
// a fighter who takes part goes before the only registered one, and that before the only accepted
// one. An empty result means there is no tie.
TeamSeasonTie TeamVsTeamController::TieOf(std::int64_t memberID) const {
    using enum TeamSeasonTie::Reason;
    if (CheckIfMemberHasFighterParticipatingInTvT(memberID)) return {Participates};
    const auto& own = Own().UserTeamData();
    if (own && own->GetMembers().size() == 1) return {}; // the team ends with its last member
    if (const auto fighter = team.GetTheOnlyRegisteredFighter(memberID))
        return {OnlyRegisteredFighter, fighter->WeightClass()};
    if (const auto fighter = team.GetTheOnlyAcceptedFighter(memberID))
        return {OnlyAcceptedFighter, fighter->WeightClass()};
    return {};
}

// Line-ups are hidden only while they are still being chosen. Then a player outside the given team
// sees nothing of them, and a member sees them only if the team's rules allow it, which may depend
// on owning the fighter.
bool TeamVsTeamController::HideFightersDataInTVT(const TVTFightInfo& fight, std::int64_t teamID,
                                                 const TeamFighterPointer& fighter) const {
    if (fight.FightState() != TVTFightState::SettingActiveRoster) return false;
    const auto& own = Own().UserTeamData();
    return !own || own->TeamId() != teamID ||
           !own->IsUserAllowedToViewHiddenTVTChoices(UserController::CurrentOrLastUserID(),
                                                     fighter && IsOwned(fighter->ID()));
}

// Matches

void TeamVsTeamController::RefreshLastAndNextMatchupIDs() {
    const auto answered = [this](const GetCurrentTeamVsTeamBracketsResponse& response) {
        // Either id may be empty. If the request fails, the former ids stay and nobody is told.
        lastMatchupID = response.PreviousBracket;
        nextMatchupID = response.NextBracket;
        OnLastAndNextMatchupIDsRefreshed(lastMatchupID, nextMatchupID);
    };
    Ask(Operations::GetCurrentTeamVsTeamBracketsOp, {}, {.answered = {this, answered}, .failure = Failure::IsSilent});
}

// Explains why there is no next match. It relies on lastMatchupID, so the ids have to be loaded
// first.
MissingTVTMatchupReason TeamVsTeamController::GetMissingNextMatchupReason(bool reachesTournament) {
    using enum MissingTVTMatchupReason;
    const TVTPhaseInformation phase = SeasonClock::GetPhaseInformation(SeasonClock::GetCurrentPhase());
    switch (phase.PhaseEnum) {
    case None:
        return SeasonOver;
    case Qualification:
        // The matches are on and the team has not had one, so it was not admitted.
        if (!lastMatchupID) return Disqualified;
        // Waiting is possible only in the last stage of the qualification. In an earlier stage the
        // same team, without a next match, counts as eliminated.
        return reachesTournament && phase.IsInLastStageOfPhase(SeasonClock::GetCurrentStage()) ? WaitingForTournament
                                                                                               : Eliminated;
    case Championship:
        // With a champion the season counts as over, even though the phase still runs.
        if (CurrentTournament()->GetChampionTeam()) return SeasonOver;
        return lastMatchupID ? Eliminated : Disqualified;
    default:
        return Unknown;
    }
}

MatchupPointer TeamVsTeamController::GetMatchup(std::int64_t bracketID) const {
    const MatchupPointer* const found = matchups.Find(bracketID);
    return found ? *found : nullptr;
}

// Gives a loaded match at once, before this call returns; otherwise the caller waits for the
// server. Calls for a match that is already being loaded join the running request instead of
// sending another. The delegate gets null when the match can't be loaded.
void TeamVsTeamController::GetTeamVsTeamBracket(std::int64_t bracketID,
                                                const Delegate<const MatchupPointer&>& onComplete, bool forceRefresh) {
    const MatchupPointer known = GetMatchup(bracketID);
    if (known && known->IsFullyLoaded() && !forceRefresh) return onComplete(known);
    const auto [request, isNew] = loading.try_emplace(bracketID);
    // Added before the request is sent, so this caller is in the list when the answer comes.
    request->second.waiting.push_back(onComplete);
    // A forced refresh during a running request asks for a second one, because the answer under
    // way may have been made before the change.
    if (isNew)
        AskForBracket(bracketID);
    else
        request->second.again |= forceRefresh;
}

void TeamVsTeamController::AskForBracket(std::int64_t bracketID) {
    // Shared by the two steps below: the first stores the match, the second passes it on. It stays
    // null if there was no match in the answer.
    const auto found = std::make_shared<MatchupPointer>();
    const auto read = [this, found](const GetTeamVsTeamBracketResponse& response) {
        if (!response.Bracket) return;
        const MatchupPointer matchup = Keep(*response.Bracket);
        matchup->UpdateFromBracketResponse(response);
        // The response may have brought new start or end times, which the tournament's timers
        // depend on.
        CurrentTournament()->UpdateTimers();
        *found = matchup;
    };
    const auto tell = [this, bracketID, found](bool) { AnswerBracket(bracketID, *found); };
    Ask(Operations::GetTeamVsTeamBracketOp, {.BracketId = bracketID},
        ReadFirst<GetTeamVsTeamBracketResponse>({this, read}, {this, tell},
                                                Failure::IsSilent)); // the caller shows its own message
}

void TeamVsTeamController::AnswerBracket(std::int64_t bracketID, const MatchupPointer& matchup) {
    // The flag is cleared as it is read, so one forced refresh leads to one more request. The
    // callers keep waiting and get the newer data. After a failure nothing is asked again.
    if (matchup && std::exchange(loading[bracketID].again, false)) return AskForBracket(bracketID);
    // The entry is taken out before the callers are told, because one of them may ask for the same
    // match again and needs a new entry.
    const Loading answered = std::move(loading[bracketID]);
    loading.erase(bracketID);
    CallAll(answered.waiting, matchup);
}

// Makes sure that there is a single object per match id, so that listeners, the tournament and the
// list all share it. A known match is returned without taking in the summary; the callers update
// it themselves.
MatchupPointer TeamVsTeamController::Keep(const TeamVsTeamBracketDTO& summary) {
    if (const MatchupPointer known = GetMatchup(summary.Id)) return known;
    const auto matchup = std::make_shared<TVTMatchup>(summary);
    matchups[summary.Id] = matchup;
    // Asks for the phase at the start of the match, not for the present one, so championship
    // matches find their round even when they are received early.
    if (SeasonClock::GetCurrentPhase(matchup->BracketStartTime()) == Championship)
        CurrentTournament()->AddMatchup(matchup);
    return matchup;
}

void TeamVsTeamController::GetNextMatchup(const Delegate<const MatchupPointer&>& onLoaded) {
    // Without an id the answer is null and comes at once.
    return nextMatchupID ? GetTeamVsTeamBracket(*nextMatchupID, onLoaded) : onLoaded(nullptr);
}

void TeamVsTeamController::GetLastMatchup(const Delegate<const MatchupPointer&>& onLoaded) {
    return lastMatchupID ? GetTeamVsTeamBracket(*lastMatchupID, onLoaded) : onLoaded(nullptr);
}

DateTime TeamVsTeamController::WhenDoesGameplanLockForNextMatchup() const {
    const MatchupPointer next = GetMatchup(nextMatchupID.value_or(0));
    // Without a held next match the lock counts as reached now.
    return next ? next->WhenDoesGameplanLock() : CustomDate::ServerNow();
}

// Asks for the summaries of the season's matches and hands them over as a list, or null without a
// season or after a failure.
void TeamVsTeamController::GetListOfTeamVsTeamMatchups(const Delegate<const Matchups*>& onComplete) {
    const auto season = SeasonClock::TeamVsTeamEventData();
    if (!season) return onComplete(nullptr);
    listWaiting.push_back(onComplete);
    // The first caller has sent the request already; the others only wait for its answer.
    if (listWaiting.size() > 1) return;
    // Owned by the request and not by the receivers, who get a plain pointer and must copy what
    // they want to keep.
    const auto listed = std::make_shared<Matchups>();
    const auto read = [this, listed](const GetTeamVsTeamBracketsResponse& response) {
        for (const auto& bracket : response.Brackets) {
            listed->push_back(Keep(*bracket));
            // A new match has taken this summary already, but the update also raises its event and
            // is needed for matches that were known before.
            listed->back()->UpdateFromBracketDTO(*bracket);
        }
        CurrentTournament()->UpdateTimers();
    };
    const auto tell = [this, listed](bool succeeded) {
        // The waiting list is emptied before anyone is told, so a receiver can ask again and its
        // call counts as the first one.
        CallAll(std::exchange(listWaiting, {}), succeeded ? listed.get() : nullptr);
    };
    Ask(Operations::GetTeamVsTeamBracketsOp, {.InstanceId = season->InstanceID()},
        ReadFirst<GetTeamVsTeamBracketsResponse>({this, read}, {this, tell}));
}

std::shared_ptr<TVTTournament> TeamVsTeamController::CurrentTournament() {
    const auto season = SeasonClock::TeamVsTeamEventData();
    const std::int64_t id = season ? season->InstanceID() : 0;
    // The tournament is made on first use and again when the season's id changes, because its
    // rounds are read from the schedule only when it is created. Without a season the id is 0.
    if (!tournament || tournamentSeason != id) {
        tournament = std::make_shared<TVTTournament>(TeamVsTeamHelper::GetPhaseStartStage(Championship),
                                                     TeamVsTeamHelper::GetStagesInPhase(Championship));
        tournamentSeason = id;
    }
    return tournament;
}

void TeamVsTeamController::UpdateTvtFighterInfo(const FighterPointer& fighter) {
    // The team and each held match have to be told, as they keep their own rosters.
    if (const TeamFighterPointer held = team.GetTVTFighterData(fighter->ID())) held->UpdateFighterInfo(fighter);
    for (const auto& [id, matchup] : matchups)
        matchup->UpdateTVTMatchupFighterInfo(fighter);
}

// Divisions and rewards

bool TeamVsTeamController::IsHighestDivision(std::int32_t divisionID) {
    // The highest id is the highest division. The grid needs at least one division, since the
    // maximum of an empty range is undefined.
    return divisionID == std::ranges::max(Storage::GetGrid<TeamVsTeamDivisionGSI>()->Keys());
}

// The receiver gets a pointer to the answer, or null after a failure. It is meant for the time of
// the call, so anything needed later must be copied.
void TeamVsTeamController::GetTeamVsTeamDivisionStatus(
    std::int64_t teamID, const Delegate<const GetTeamVsTeamDivisionStatusResponse*>& onComplete) {
    const auto season = SeasonClock::TeamVsTeamEventData();
    Ask(Operations::GetTeamVsTeamDivisionStatusOp, {.InstanceId = season ? season->InstanceID() : 0, .TeamId = teamID},
        {.answered = {this, [onComplete](const GetTeamVsTeamDivisionStatusResponse& status) { onComplete(&status); }},
         .failed = {this, [onComplete](std::int16_t) { onComplete(nullptr); }}});
}

void TeamVsTeamController::GetTeamVsTeamHistory(std::int64_t teamID,
                                                const Delegate<const GetTeamVsTeamHistoryResponse*>& onComplete) {
    // Takes the answer by value, as it is sorted by season, from the lowest number up, before it
    // is handed over.
    const auto answered = [onComplete](GetTeamVsTeamHistoryResponse history) {
        std::ranges::stable_sort(history.History, {}, [](const auto& season) { return season->Season; });
        onComplete(&history);
    };
    Ask(Operations::GetTeamVsTeamHistoryOp, {.TeamId = teamID},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(nullptr); }}});
}

void TeamVsTeamController::GetNotOwnedFighterDiscipline(
    std::vector<std::int64_t> disciplineIDs, const Delegate<const std::vector<DisciplinePointer>*>& onComplete) {
    const auto answered = [onComplete](const GetDisciplinesInfoResponse& response) {
        std::vector<DisciplinePointer> cards;
        for (const auto& record : response.Disciplines)
            cards.push_back(std::make_shared<UserDiscipline>(*record));
        // The list lives only until the call returns, but its entries are shared pointers and can
        // be kept.
        onComplete(&cards);
    };
    Ask(Operations::GetDisciplinesInfoOp, {.DisciplinesIds = std::move(disciplineIDs)},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(nullptr); }}});
}

// A member is eligible if they joined before the Approval phase ended. If it ends on Friday at
// 12:00, joining at 11:59 is in time and joining at 12:00 is too late. Without a team, or with an
// unknown end, the answer is no.
bool TeamVsTeamController::IsEligibleForRewardsThisSeason() {
    const auto fights = SeasonClock::GetPhaseEndTime(Approval);
    const auto& own = Own().UserTeamData();
    const auto member = own ? own->GetTeamMember(UserController::CurrentOrLastUserID()) : nullptr;
    return fights && member && CustomDate::ToDateTime(member->WrappedDTO()->Joined) < *fights;
}

bool TeamVsTeamController::HasRewardsToCome() const {
    // The rewards depend on a next match, so a team that has none gets nothing more.
    return nextMatchupID && IsEligibleForRewardsThisSeason() && !SeasonClock::IsBetaTestSeason();
}

std::optional<std::pair<std::int32_t, ItemIdCounts>> TeamVsTeamController::GetFirstAvailableStageReward() {
    const auto season = SeasonClock::TeamVsTeamEventData();
    if (!season || SeasonClock::IsBetaTestSeason() || season->StagesReward().empty()) return std::nullopt;
    return *season->StagesReward().begin();
}

void TeamVsTeamController::ClaimSeasonReward(std::int64_t instanceID, std::int32_t stage,
                                             const Delegate<bool>& onComplete) {
    GameEventController::Instance().ClaimGameEventStageReward(GameEventType::TeamVsTeam, instanceID, stage, onComplete);
}

// A division without a reward counts as claimed, so it is not offered. Without a season the answer
// for other divisions is no.
bool TeamVsTeamController::UserHasClaimedDivisionReachReward(std::int32_t divisionID) {
    const auto milestone = MilestoneOf(divisionID);
    if (!milestone) return true;
    const auto season = SeasonClock::TeamVsTeamEventData();
    return season && std::ranges::count(season->WrappedDTO()->ClaimedMilestones, *milestone) > 0;
}

void TeamVsTeamController::ClaimDivisionReachReward(std::int64_t seasonID, std::int32_t divisionID,
                                                    const Delegate<const GameEventController::Claimed*>& onComplete) {
    const auto milestone = MilestoneOf(divisionID);
    // There is nothing to claim for this division, so the receiver is told at once and no claim is
    // sent.
    if (!milestone) return onComplete(nullptr);
    const auto failed = [onComplete](std::int16_t) { onComplete(nullptr); };
    GameEventController::Instance().ClaimGameEventMilestone(
        seasonID, *milestone, false,
        {this, [onComplete](const GameEventController::Claimed& claimed) { onComplete(&claimed); }}, {this, failed});
}

float TeamVsTeamController::VersusScreenDuration() {
    return ClientStorageConfig::GetConfigValue<float>(ClientConfigType::TVTPauseTimeAllocatedToVersus);
}

float TeamVsTeamController::ResultScreenDuration() {
    // The pause between fights is shared by the result and the versus screen. A pause of 40
    // seconds with 15 for the versus screen leaves 25; a pause of 10 would give -5 and is raised
    // to 0, or the next turn would come before the fight has ended.
    return std::max(ConfigHelper::Get(ConfigTypes::tvt_delay_between_fights) - VersusScreenDuration(), 0.F);
}

// Red dots for team members

namespace {

// The rules below test this first, so that they don't look at rewards or fights for players
// without a team or season.
bool FollowsSeason() {
    return UserController::HasUserData() && Own().IsOnTeam() && SeasonClock::TeamVsTeamEventData();
}

// When the server last reported a change of this type.
std::optional<DateTime> ToldAt(RedDotType type) {
    // For these types the number holds a time instead of a count, and 0 or less means that nothing
    // was reported.
    const std::int32_t at = NotificationManager::GetNumberOfUnseenEvents(type);
    return at > 0 ? std::optional(CustomDate::ToDateTime(at)) : std::nullopt;
}

}

static const RedDotRule seasonReward(NotificationTypes::TVTStageReward, [] {
    return FollowsSeason() && TeamVsTeamController::GetFirstAvailableStageReward() &&
           TeamVsTeamController::IsEligibleForRewardsThisSeason();
});

bool TeamVsTeamController::AnyUnclaimedDivisionReachReward() {
    const auto season = SeasonClock::TeamVsTeamEventData();
    // Past matches count too, so rewards can still be claimed once the phase is None.
    if (!season || !AreMatchesOnOrOver() || SeasonClock::IsBetaTestSeason() || !IsEligibleForRewardsThisSeason())
        return false;
    return std::ranges::any_of(Storage::GetGrid<TeamVsTeamDivisionGSI>()->Values(), [&](const auto& division) {
        // With requirements of 0, 1000 and 2000 and a score of 1200, the first two divisions are
        // reached, and one unclaimed reward among them is enough.
        return division.second->Requirement <= season->Score() && !UserHasClaimedDivisionReachReward(division.first);
    });
}
static const RedDotRule milestone(NotificationTypes::TVTMilestoneReward, [] {
    return FollowsSeason() && TeamVsTeamController::AnyUnclaimedDivisionReachReward();
});

bool TeamVsTeamController::HaveAnyUnSeenStatusUpdate() {
    const auto told = ToldAt(RedDotType::TvtFighterStatus);
    // The reported time is passed on, so it can be compared with what the player has seen already.
    // Before the Approval phase no dot is shown.
    return told && SeasonClock::GetCurrentPhase() >= Approval &&
           seenStatus.HaveAnyUnSeenLastFighterStatusUpdate(team, *told);
}
static const RedDotRule fighterStatus(NotificationTypes::TVTYourFighterStatusChanged, [] {
    return FollowsSeason() && TeamVsTeamController::Instance().HaveAnyUnSeenStatusUpdate();
});

bool TeamVsTeamController::HaveUnSeenMatchup() {
    const auto told = ToldAt(RedDotType::TvtFight);
    const auto phaseStart = SeasonClock::GetPhaseStartTime(SeasonClock::GetCurrentPhase());
    // A report from before the present phase no longer counts, nor does one that is not later than
    // the player's last look at a match.
    return told && phaseStart && AreMatchesOnOrOver() && *told >= *phaseStart &&
           *told > UserPlayerPrefs::GetDateTime(Constant::PlayerPref::SeenLastMatchup, CustomDate::ServerNow(), true);
}
static const RedDotRule fightNotSeen(NotificationTypes::TVTFightNotSeen,
                                     [] { return FollowsSeason() && TeamVsTeamController::HaveUnSeenMatchup(); });

}
