/*
 * Keeps the player's entries and the brackets of the weekly official tournament, and works out its
 * schedule, requirements and rewards. Data arrives as pushed messages or as answers to requests,
 * and both ways end in UpdateTournamentTeam and UpdateBracket, which change the cache first and
 * raise events afterwards. Joining, claiming, a new stage or a lost connection only mark cached
 * data as stale; the next GetTournamentTeams or GetBrackets call then reloads it. Callers that
 * arrive during a request wait in a list and share its answer. The red dot rules at the end read
 * the same state.
 */
#include "client/tournaments/OfficialTournaments.h"

#include "base/core/CallAll.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/foundation/CurrencyItems.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/link/ReadFirst.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"
#include "client/tournaments/PrizeOfPlayer.h"
#include "client/tournaments/TournamentListener.h"
#include "client/tournaments/TournamentRecords.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TournamentHelper.h"
#include "shared/rules/TournamentRewardHelper.h"
#include "shared/tables/TournamentPresetsGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::TournamentController {

namespace {

constexpr auto category = FightCategory::OfficialTournament;
// Stages count from 0 to 6, so stage 7 is the first day of the next week.
constexpr std::int32_t fullTournamentStagesCycle = 7;
constexpr std::int32_t claimRewardsStageNumber = 6;

std::int32_t Rounded(ConfigTypes key) {
    // Rounds to the nearest whole number instead of cutting off, so a configured 2.9999 gives 3.
    return static_cast<std::int32_t>(std::nearbyint(ConfigHelper::Get(key)));
}

RowPointer<OfficialTournamentRewardsGRSI> RewardRow(std::int32_t level, std::int32_t stage, bool isWinner) {
    // The row can be null, so callers have to check it before use.
    return TournamentRewardHelper::GetRewards(*Storage::GetGrid<OfficialTournamentRewardsGSI>(), level, stage,
                                              OfficialTournaments::MaxStagesAmount, isWinner);
}

}

OfficialTournaments& OfficialTournaments::Instance() {
    return Session::Get<OfficialTournaments>();
}

OfficialTournaments::OfficialTournaments() {
    TournamentListener::Init();
    auto& hub = MessageHub::Instance();
    hub.Subscribe<TournamentBracketUpdateEvent>(
        {this, [this](const TournamentBracketUpdateEvent& message) { UpdateBracket(message.bracket); }});
    // A team may list fighters that the gym doesn't find; those are skipped.
    hub.Subscribe<TournamentTeamUpdatedEvent>({this, [this](const TournamentTeamUpdatedEvent& message) {
                                                   for (const std::int64_t id : message.updateData->FighterIds)
                                                       if (const auto fighter = Gym::Current()->GetFighter(id))
                                                           UpdateTournamentTeam(fighter, message.updateData);
                                               }});
    // The content of this message isn't used. It only makes the next GetTournamentTeams call ask
    // the server again.
    hub.Subscribe<TournamentTeamStatusUpdatedEvent>(
        {this, [this](const TournamentTeamStatusUpdatedEvent&) { areTeamsUpToDate = false; }});
    // Updates sent while the connection is down would be missed, so nothing cached counts as
    // current afterwards.
    Service::Get<INetworkService>().OnDisconnected += {this, &OfficialTournaments::MarkAsShouldRefreshCaches};
    ActivateTournamentDayTimer();
}

// Schedule

// Fires shortly after midnight, when the server has also started the new day.
void OfficialTournaments::ActivateTournamentDayTimer() {
    constexpr double extraTimeStageDataCheckSeconds = 3;
    // Rounding down and adding 3 makes the timer fire 2 to 3 seconds into the new stage: with
    // 100.7 seconds left it waits 103. A negative rest counts as 0, which still leaves a wait of 3
    // seconds.
    const double left = std::floor(ServerDateTime::LeftUntil(GetTimeOfNextStage()).TotalSeconds());
    stagesCheckTimer.StartInSeconds(static_cast<float>(std::max(left, 0.0) + extraTimeStageDataCheckSeconds),
                                    {this, [this] {
                                         // Marked stale before the event below, so that a listener
                                         // asking for the teams gets a reload and not yesterday's
                                         // entries.
                                         areTeamsUpToDate = false;
                                         // Each run starts the timer for the following stage;
                                         // without this, only the first change of day would be
                                         // noticed.
                                         ActivateTournamentDayTimer();
                                         OnStageChanged(GetCurrentOngoingStage());
                                     }});
}

std::int32_t OfficialTournaments::GetCurrentOngoingStage() {
    return TournamentHelper::GetCurrentOfficialTournamentStage(CustomDate::ServerNow());
}

bool OfficialTournaments::IsTournamentRewardsClaimable() {
    return GetCurrentOngoingStage() <= claimRewardsStageNumber;
}

DateTime OfficialTournaments::GetTimeOfNextWeek() {
    return TournamentHelper::GetOfficialTournamentStageStart(CustomDate::ServerNow(), fullTournamentStagesCycle);
}

DateTime OfficialTournaments::GetTimeOfNextStage() {
    // On the last day this asks for stage 6 + 1 = 7, which is the start of the next week.
    return TournamentHelper::GetOfficialTournamentStageStart(CustomDate::ServerNow(), GetCurrentOngoingStage() + 1);
}

// After the last fight of a week, returns the first of the next week.
DateTime OfficialTournaments::GetTimeOfNextFight() {
    const DateTime now = CustomDate::ServerNow();
    // Stage 0 is for joining and has no fight, so the search starts at 1 at the earliest. In stage
    // 3, after that day's fight, stage 3 is skipped and the fight of stage 4 is returned.
    for (std::int32_t stage = std::max(GetCurrentOngoingStage(), 1); stage <= MaxStagesAmount; ++stage)
        if (const DateTime fight = TournamentHelper::GetOfficialTournamentFightStart(now, stage); now < fight)
            return fight;
    // Stage 7 + 1 = 8 is stage 1 of the next week, the first one with a fight.
    return TournamentHelper::GetOfficialTournamentFightStart(now, fullTournamentStagesCycle + 1);
}

// Requirements and rewards

std::int32_t OfficialTournaments::MinFightersLevelToJoin() {
    return Rounded(ConfigTypes::min_fighter_level_to_join_official_tournament);
}

std::int32_t OfficialTournaments::MaxTicketsAmount() {
    return Rounded(ConfigTypes::official_tournament_tickets_per_week);
}

std::int32_t OfficialTournaments::UserCurrentTicketsAmount() {
    return UserController::UserEconomy().GetCurrencyItem(CurrencyType::OfficialTournamentTicket).Count;
}

std::int32_t OfficialTournaments::TicketsToJoin() {
    const auto preset = Storage::GetGrid<TournamentPresetsGSI>()->First(
        &TournamentPresetsGRSI::FightCategory, static_cast<std::int32_t>(FightCategory::OfficialTournament));
    // Without a preset for this category the result is 0 tickets.
    return preset ? CurrencyItems::OfficialTournamentTickets(preset->Fee) : 0;
}

ItemIdCounts OfficialTournaments::GetStageRewards(std::int32_t fighterLevel, std::int32_t stageEliminated,
                                                  bool isWinner) {
    return PrizeOfPlayer(RewardRow(fighterLevel, stageEliminated, isWinner), ManagerPerks::perk_tournament_hero);
}

std::int32_t OfficialTournaments::GetStageSkillpointRewards(std::int32_t fighterLevel, std::int32_t stageEliminated,
                                                            bool isWinner) {
    const auto row = RewardRow(fighterLevel, stageEliminated, isWinner);
    // Skill points come straight from the row, without the perk and event bonuses that
    // GetStageRewards includes.
    return row ? row->SkillPoints : 0;
}

void OfficialTournaments::JoinTournament(std::int64_t fighterId, const Delegate<const TournamentDTO&>& onComplete,
                                         const FailCallback& onFail) {
    // Captures copies of the callbacks, since the answer can arrive after this method has
    // returned. An answer without a tournament counts as a failure.
    const auto answered = [=, this](const JoinTournamentResponse& response) {
        if (!response.Tournament) return onFail(static_cast<std::int16_t>(CustomErrorCode::JoinTournamentFailed));
        Log::i("Tournament Joined: " + TournamentDTOExtensions::LogString(*response.Tournament), LogGroup::Tournaments);
        areTeamsUpToDate = false;
        // Brackets loaded before the fighter joined no longer fit. This also ends the life of the
        // cache that GetBrackets may have handed out for this tournament, so callers must not keep
        // that pointer.
        brackets.erase(response.Tournament->Id);
        if (const auto fighter = Gym::Current()->GetFighter(fighterId))
            VekAnalytics::SendTournamentSignUpEvent(fighter->Level());
        onComplete(*response.Tournament);
    };
    Ask(Operations::JoinTournamentOp, JoinTournamentRequest::For({fighterId}, category, TournamentTierType::Big, false),
        {.answered = {this, answered},
         .failed = onFail,
         .failure = Failure::IsSilent,
         .during = InBackground}); // the caller lets the player stop waiting
}

void OfficialTournaments::ClaimReward(std::int64_t tournamentId, const Delegate<>& onSuccess,
                                      const FailCallback& onFail) {
    const auto answered = [=, this](const ClaimTournamentRewardsResponse&) {
        // Cleared before the callback, so that it can ask for the teams and get them without the
        // claimed reward.
        areTeamsUpToDate = false;
        onSuccess();
    };
    Ask(Operations::ClaimTournamentRewardsOp, {.TournamentId = tournamentId},
        {.answered = {this, answered}, .failed = onFail, .failure = Failure::IsSilent});
}

// Entries

void OfficialTournaments::GetTournamentTeams(const Delegate<const std::vector<Entry>&, bool>& callback) {
    const auto isKnown = [&](const FighterPointer& fighter) {
        return std::ranges::count(teams, fighter, &Entry::first);
    };
    // Current entries are not enough: a fighter who is new in the gym has none yet and forces a
    // reload. When everything is known, the callback runs before this method returns.
    if (areTeamsUpToDate && std::ranges::all_of(Gym::Current()->OwnedFighters(), isKnown)) return callback(teams, true);
    teamsListeners.push_back(callback);
    // Only the first waiting caller sends the request. AnswerTeams empties the list, which lets a
    // later call send the next one.
    if (teamsListeners.size() > 1) return;
    Ask(Operations::ListTournamentTeamsOp, {.FightCategory = category},
        ReadFirst<ListTournamentTeamsResponse>({this, &OfficialTournaments::HandleTeams},
                                               {this, &OfficialTournaments::AnswerTeams}));
}

void OfficialTournaments::HandleTeams(const ListTournamentTeamsResponse& response) {
    // Starting from empty drops fighters who have left the gym.
    teams.clear();
    for (const FighterPointer& fighter : Gym::Current()->OwnedFighters()) {
        const auto own = std::ranges::find_if(response.TournamentTeams, [&](const auto& team) {
            return std::ranges::count(team->FighterIds, fighter->ID()) > 0;
        });
        // Fighters without a team get an entry with null. Otherwise GetTournamentTeams would take
        // them for unknown and reload every time.
        UpdateTournamentTeam(fighter, own == response.TournamentTeams.end() ? nullptr : *own);
    }
    areTeamsUpToDate = true;
}

void OfficialTournaments::AnswerTeams(bool success) {
    // The list is emptied before the calls, so a callback may call GetTournamentTeams again
    // without changing the list being walked. After a failure callers get an empty list, not the
    // old entries.
    CallAll(std::exchange(teamsListeners, {}), success ? teams : std::vector<Entry>(), success);
}

// An entry without a bracket has ended.
void OfficialTournaments::UpdateTournamentTeam(const FighterPointer& fighter, const Record<TournamentTeamDTO>& team) {
    const Record<TournamentTeamDTO> kept = team && team->BracketId != 0 ? team : nullptr;
    // Replacing a known entry keeps one entry per fighter, which the lookups rely on.
    if (const auto known = std::ranges::find(teams, fighter, &Entry::first); known != teams.end())
        known->second = kept;
    else
        teams.emplace_back(fighter, kept);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::OfficialTournamentRewardAvailable);
    Log::i("Fighter " + std::to_string(fighter->ID()) +
               " Team Updated: " + TournamentDTOExtensions::LogString(team.get()),
           LogGroup::Tournaments);
    // Passes on `team`, not `kept`: listeners also hear of a team that has just ended, though the
    // cache now holds null for it.
    if (team && team->Tournament) OnTeamUpdated(*team);
}

Record<TournamentTeamDTO> OfficialTournaments::GetTournamentTeamForFighter(std::int64_t fighterId) const {
    for (const auto& [fighter, team] : teams)
        if (fighter->ID() == fighterId) return team;
    return nullptr;
}

const OfficialTournaments::Entry* OfficialTournaments::GetTournamentTeamsData(std::int64_t tournamentId) const {
    // The result points into `teams`, so it is valid only until the list is next changed. The team
    // and tournament of a returned entry are not null.
    for (const Entry& entry : teams)
        if (entry.second && entry.second->Tournament && entry.second->Tournament->Id == tournamentId) return &entry;
    return nullptr;
}

bool OfficialTournaments::IsFighterParticipatingOnTournament(std::int64_t fighterId) const {
    const auto team = GetTournamentTeamForFighter(fighterId);
    return team && TournamentTeamDTOExt::IsParticipating(*team);
}

bool OfficialTournaments::IsTournamentRunning(std::int64_t tournamentId) const {
    const Entry* entry = GetTournamentTeamsData(tournamentId);
    return entry && !entry->second->Tournament->Winner;
}

bool OfficialTournaments::IsTournamentRewardAvailable() const {
    // Stale entries can't settle the question, so the dot keeps the state it has until they are
    // reloaded.
    if (!areTeamsUpToDate) return NotificationManager::HasRedDot(RedDotType::OfficialTournamentRewards);
    return IsTournamentRewardsClaimable() && std::ranges::any_of(teams, [](const Entry& entry) {
               return entry.second && entry.second->RewardsAvailable &&
                      !TournamentTeamDTOExt::IsParticipating(*entry.second);
           });
}

void OfficialTournaments::MarkAsShouldRefreshCaches() {
    areTeamsUpToDate = false;
    // The old brackets stay in place, but GetBrackets won't hand them out until a full list has
    // been read.
    for (auto& [id, cache] : brackets)
        cache.IsUpToDate = false;
}

// Brackets

void OfficialTournaments::GetBrackets(std::int64_t tournamentId,
                                      const Delegate<const TournamentBracketsCache*>& callback) {
    // Finding a cache is not enough, because UpdateBracket also creates one from a single pushed
    // bracket.
    if (const auto known = brackets.find(tournamentId); known != brackets.end() && known->second.IsUpToDate)
        return callback(&known->second);
    auto& waiting = bracketsListeners[tournamentId];
    waiting.push_back(callback);
    if (waiting.size() > 1) return;
    const auto tell = [this, tournamentId](bool succeeded) {
        const TournamentBracketsCache* const cache = succeeded ? &brackets[tournamentId] : nullptr;
        // Taking the list out first lets a callback ask for brackets again. After a failure each
        // caller gets null.
        CallAll(std::exchange(bracketsListeners[tournamentId], {}), cache);
    };
    const auto read = [this, tournamentId](const ListTournamentBracketsResponse& response) {
        // Loaded brackets take the same path as pushed ones, so they also raise events and update
        // the own fighter's entry.
        for (const auto& bracket : response.TournamentBrackets)
            UpdateBracket(bracket);
        // Also creates an empty cache if the answer had no brackets, so that the tournament isn't
        // requested again at once.
        brackets[tournamentId].IsUpToDate = true;
    };
    Ask(Operations::ListTournamentBracketsOp, {.TournamentId = tournamentId},
        ReadFirst<ListTournamentBracketsResponse>({this, read}, {this, tell}));
}

void OfficialTournaments::UpdateBracket(const Record<TournamentBracketDTO>& bracket) {
    Log::i("Bracket Updated: " + TournamentDTOExtensions::LogString(*bracket), LogGroup::Tournaments);
    brackets[bracket->TournamentId].AddElement(bracket);
    // Runs before the event, so that listeners already find the new stage in the own entry.
    FollowOwnFighter(*bracket);
    OnBracketUpdated(*bracket);
}

// Updates the reached stage, and reloads the fighter after a defeat.
void OfficialTournaments::FollowOwnFighter(const TournamentBracketDTO& bracket) {
    const auto own = TournamentBracketDTOExt::UsersFighter(bracket, Gym::Current()->OwnedFighterIDs());
    const auto team = own ? GetTournamentTeamForFighter(*own) : nullptr;
    // Stops for brackets without an own fighter, and for fighters whose entry is missing or has
    // ended.
    if (!team) return;
    areTeamsUpToDate = false;
    // An entry already marked as eliminated needs no reload, so reading an old bracket again
    // doesn't repeat it.
    if (!team->IsEliminated && bracket.UserLost(UserController::CurrentOrLastUserID())) {
        const FighterPointer fighter = Gym::Current()->GetFighter(*own);
        Gym::Current()->ReloadGymFightersSimpleData(std::array{*own},
                                                    {this, [fighter] { fighter->MarkFighterAdditionalOutdated(); }});
    }
    // Brackets can arrive in any order, and the stage may only rise. With stage 2 reached, a
    // bracket of stage 1 or 2 changes nothing, while one of stage 3 raises it and tells the
    // listeners.
    if (bracket.TournamentStage <= team->TournamentPlacementStage) return;
    team->TournamentPlacementStage = bracket.TournamentStage;
    OnTeamUpdated(*team);
}

// The rule is set up during static initialisation; the lambda puts off creating the tournaments
// object until the rule is checked.
static const RedDotRule rewards(NotificationTypes::OfficialTournamentRewardAvailable,
                                [] { return OfficialTournaments::Instance().IsTournamentRewardAvailable(); });

// Two fighters can take part; the dot is shown while another one could still join.
static const RedDotRule openToJoin(NotificationTypes::OfficialTournament, [] {
    const Gym* const gym = Gym::Current();
    if (!gym || !UserController::UserUnlocks().IsUnlocked(Unlocks::Tournaments) ||
        !OfficialTournaments::IsTournamentsOpenToJoin())
        return false;
    const auto fighters = gym->OwnedFighters();
    // With two fighters entered there is no dot, even if a third qualifies. With one entered,
    // another must have the minimum level and not be entered yet.
    return std::ranges::count_if(fighters, [](const auto& one) { return one->IsSpecificallyInOfficialTournament(); }) <
               2 &&
           std::ranges::any_of(
               fighters,
               [](const auto& one) {
                   return one->Level() >= OfficialTournaments::MinFightersLevelToJoin() &&
                          !one->IsSpecificallyInOfficialTournament();
               });
});

}
