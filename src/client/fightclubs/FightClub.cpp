/*
 * Keeps a session-wide record of clubs by tournament id and of the player's fighters by fighter
 * id. Its data comes from replies to Ask and from the messages subscribed to in the constructor. A
 * club must first be entered through CreateOrUpdateFightClub, because brackets of unknown clubs
 * are dropped. A lost connection or a left club only marks data as stale, and the next load
 * fetches it again. Each club's countdown leads back to TryToStartFight, which opens the fight if
 * the player is looking in or has just fought.
 */
#include "client/fightclubs/FightClub.h"

#include "base/core/CustomDate.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/fightclubs/Screens.h"
#include "client/fights/FightManager.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/GladiatorHooks.h"
#include "client/player/UserController.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreensManager.h"
#include "client/tournaments/PrizeOfPlayer.h"
#include "client/tournaments/TournamentListener.h"
#include "client/tournaments/TournamentRecords.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/rules/TournamentHelper.h"
#include "shared/rules/TournamentRewardHelper.h"
#include "shared/tables/TournamentPresetsGSI.h"

#include <algorithm>
#include <ranges>

namespace tolvex::TournamentController {

namespace {

// The preset lookup, the team list, the join request and the arena check share this value, so they
// all refer to the same kind of fight.
constexpr auto category = FightCategory::FightClub;

// Can be null, so each caller supplies its own fallback: 0 participants, level 1 or a cost of 0.
RowPointer<TournamentPresetsGRSI> Preset() {
    return Storage::GetGrid<TournamentPresetsGSI>()->First(&TournamentPresetsGRSI::FightCategory,
                                                           static_cast<std::int32_t>(category));
}

// The default for joined is evaluated at each call, so leaving it out means the current server
// time, not the time the program started.
ItemIdCounts RewardsOf(const FightClubParticipant& participant, std::int32_t stage, bool isWinner,
                       DateTime joined = CustomDate::ServerNow()) {
    return WithoutGladiatorSerum(PrizeOfPlayer(
        TournamentRewardHelper::GetRewards(*Storage::GetGrid<FightClubRewardsGSI>(), participant.FighterData->Level(),
                                           stage, FightClub::TotalStages(), isWinner),
        ManagerPerks::perk_fight_club_veteran, joined));
}

}

FightClub& FightClub::Instance() {
    return Session::Get<FightClub>();
}

FightClub::FightClub() {
    TournamentListener::Init();
    auto& hub = MessageHub::Instance();
    hub.Subscribe<FightClubBracketUpdateEvent>({this, &FightClub::UpdateBracket});
    hub.Subscribe<FightClubTeamUpdatedEvent>({this, &FightClub::OnTeamUpdated});
    hub.Subscribe<FightClubLeftEvent>({this, &FightClub::OnTournamentLeft});
    // This flag matters only until the full data is loaded. Until then, HasFightClubRewards has no
    // participant states to look at.
    hub.Subscribe<FightClubResultEvent>({this, [this](const FightClubResultEvent&) {
                                             hasFightClubTriggeredWinOrEliminationEvent = true;
                                             NotificationManager::Instance().RequestRefreshNotification(
                                                 NotificationTypes::FightClub);
                                         }});
    Service::Get<INetworkService>().OnDisconnected += {this, &FightClub::MarkAsShouldRefresh};
}

// Requirements and rewards

std::int32_t FightClub::TotalStages() {
    return TournamentHelper::GetStageCount(GetFightClubParticipantsCount());
}

std::int32_t FightClub::NewJoinCooldown() {
    // The setting is in minutes: 30 becomes 1800 seconds.
    return ConfigHelper::GetInt(ConfigTypes::fightclub_cooldown) * 60;
}

std::int32_t FightClub::GetFightClubParticipantsCount() {
    const auto preset = Preset();
    return preset ? preset->Participants : 0;
}

std::int32_t FightClub::GetRequiredLevelToJoinFightClub() {
    const auto preset = Preset();
    return preset ? preset->MinimumSkillLevel : 1;
}

// Adds up the ticket entries of the fee and ignores other items. A fee with ticket entries of 2
// and 3 costs 5.
std::int32_t FightClub::GetFightClubJoinCost() {
    std::int32_t cost = 0;
    if (const auto preset = Preset())
        for (const ItemIdCount& item : preset->Fee)
            if (item.ItemId == static_cast<std::int16_t>(CurrencyType::TournamentTicket)) cost += item.Count;
    return cost;
}

ItemIdCounts FightClub::GetFirstPlaceRewards(const FightClubParticipant& participant) {
    // Calculated as a win in the last stage, whatever stage the participant has reached so far.
    return RewardsOf(participant, TotalStages(), true);
}

ItemIdCounts FightClub::GetCurrentPlacementRewards(const FightClubParticipant& participant) {
    // The stored creation date replaces the default of now, so the prize is worked out for the
    // time of the club and not for the moment the player looks at it. The same date starts the
    // period given to WithoutOldSerum.
    const std::int32_t joined = participant.FightClubCreated;
    return GladiatorHelper::WithoutOldSerum(RewardsOf(participant, participant.LatestStage,
                                                      participant.HasWonLatestFightClub,
                                                      CustomDate::ToDateTime(joined)),
                                            joined, CustomDate::ToCustomDate(CustomDate::ServerNow()));
}

bool FightClub::HasFightClubRewards() const {
    // Before the first full load, a result message or the red dot has to stand in for the
    // participant states. Afterwards only the states count, so the dot goes out once no fighter is
    // waiting for a claim.
    if (!hasFightClubLoadedFullData)
        return hasFightClubTriggeredWinOrEliminationEvent ||
               NotificationManager::HasRedDot(RedDotType::FightClubRewards);
    return std::ranges::any_of(allParticipants, [](const auto& one) {
        return one.second->ParticipationState == ParticipantStatus::WaitingForClaim;
    });
}

// Clubs and participants

void FightClub::CreateClubsAndParticipants(const Delegate<bool>& resultCallback) {
    const auto roster = Gym::Current()->OwnedFighters();
    // Equal sizes and every roster fighter found together mean that both sets of ids match. A
    // roster of 4 against 3 known participants, or one fighter exchanged for another, forces a
    // reload even if nothing was marked as stale.
    const bool knowsRoster =
        allParticipants.size() == roster.size() && std::ranges::all_of(roster, [this](const FighterPointer& fighter) {
            return allParticipants.contains(fighter->ID());
        });
    // The callback runs before this method returns here, but only after the server's reply
    // otherwise. Callers have to cope with both.
    if (!shouldRefreshParticipantsData && knowsRoster) return resultCallback(true);
    const auto answered = [=, this](const ListTournamentTeamsResponse& response) {
        SetParticipants(response);
        resultCallback(true);
    };
    Ask(Operations::ListTournamentTeamsOp, {.FightCategory = category},
        {.answered = {this, answered}, .failed = {this, [resultCallback](std::int16_t) { resultCallback(false); }}});
}

void FightClub::SetParticipants(const ListTournamentTeamsResponse& response) {
    // The participants are built anew instead of being updated, so a pointer kept from before a
    // reload no longer receives changes. Fighters who have left the roster disappear with the old
    // entries.
    allParticipants.clear();
    for (const FighterPointer& fighter : Gym::Current()->OwnedFighters()) {
        const auto own = std::ranges::find_if(response.TournamentTeams, [&](const auto& team) {
            return std::ranges::count(team->FighterIds, fighter->ID()) > 0;
        });
        // Null for a fighter without a team, who then becomes an idle participant with default
        // values. The participant copies what it needs from the team and keeps no pointer into the
        // response.
        const TournamentTeamDTO* team = own == response.TournamentTeams.end() ? nullptr : own->get();
        Log::i("Fighter " + std::to_string(fighter->ID()) +
                   " Team Updated: " + TournamentDTOExtensions::LogString(team),
               LogGroup::FightClub);
        // Enters the club before its participant, so that the participant's FightClubID can be
        // looked up with GetClub.
        if (team && team->Tournament) CreateOrUpdateFightClub(*team->Tournament);
        allParticipants[fighter->ID()] = std::make_shared<FightClubParticipant>(fighter, team);
    }
    // Both flags are set only after the whole list is in place, because the notification refresh
    // requested below can lead to HasFightClubRewards, which then reads the participants.
    shouldRefreshParticipantsData = false;
    hasFightClubLoadedFullData = true;
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::FightClub);
}

void FightClub::GetFightClubData(std::int64_t id, const Delegate<const ClubPointer&>& onSuccess,
                                 const FailCallback& onFail, bool refresh) {
    const ClubPointer known = GetClub(id);
    // A club known only from general info or single updates doesn't count as loaded.
    // HasLoadedBrackets is set by a full reply and cleared again after a disconnect.
    if (!refresh && known && known->HasLoadedBrackets) return onSuccess(known);
    // Captures by copy, because the id and both callbacks are needed when the reply arrives, after
    // this call has ended.
    const auto answered = [=, this](const ListTournamentBracketsResponse& response) {
        for (const auto& bracket : response.TournamentBrackets)
            AddOrUpdateFightClubBracket(bracket);
        const ClubPointer club = GetClub(id);
        // Brackets don't create a club. If the tournament was never entered through
        // CreateOrUpdateFightClub, the request ends in failure even though the server has
        // answered.
        if (!club) return onFail(static_cast<std::int16_t>(CustomErrorCode::TournamentNotFound));
        club->HasLoadedBrackets = true;
        onSuccess(club);
    };
    Ask(Operations::ListTournamentBracketsOp, {.TournamentId = id},
        {.answered = {this, answered}, .failed = onFail, .failure = Failure::IsSilent});
}

void FightClub::CreateOrUpdateFightClub(const TournamentDTO& tournament) {
    // The lookup inserts an empty pointer for a new id, and the reference lets the code below fill
    // that same entry.
    ClubPointer& club = allClubs[tournament.Id];
    if (!club) {
        club = std::make_shared<FightClubTournament>(tournament.Id);
        // Subscribed only when the club is created. Doing this at each update would call
        // TryToStartFight several times for one countdown.
        club->OnTimeToFightStage += {this, &FightClub::TryToStartFight};
    }
    club->UpdateGeneralInfo(tournament);
}

void FightClub::AddOrUpdateFightClubBracket(const BracketPointer& bracket) {
    if (const ClubPointer club = GetClub(bracket->TournamentId)) club->AddOrUpdateBracket(bracket);
}

FightClub::ClubPointer FightClub::GetClub(std::optional<std::int64_t> id) const {
    // A missing id is looked up as 0. Using find instead of the index operator keeps a lookup from
    // adding an empty club, which loops over allClubs would then dereference.
    const auto found = allClubs.find(id.value_or(0));
    return found == allClubs.end() ? nullptr : found->second;
}

FightClub::ParticipantPointer FightClub::GetParticipant(std::int64_t fighterId) const {
    const auto found = allParticipants.find(fighterId);
    return found == allParticipants.end() ? nullptr : found->second;
}

std::vector<FightClub::ParticipantPointer> FightClub::GetAllParticipants() const {
    std::vector<ParticipantPointer> all;
    for (const auto& [fighter, participant] : allParticipants)
        all.push_back(participant);
    return all;
}

// Server messages

FightClub::ParticipantPointer FightClub::ParticipantIn(std::int64_t club, const TournamentBracketDTO* bracket) const {
    // With a bracket, the fighter must also be one of its two opponents. Without one, being in the
    // club is enough.
    for (const auto& [fighter, participant] : allParticipants)
        if (participant->FightClubID == club &&
            (!bracket || bracket->FirstFighterId == fighter || bracket->SecondFighterId == fighter))
            return participant;
    return nullptr;
}

void FightClub::UpdateBracket(const FightClubBracketUpdateEvent& message) {
    const BracketPointer& bracket = message.bracketUpdate;
    // The club takes the bracket first, then the participant, and only then are listeners told, so
    // they find both up to date. OnBracketUpdated is raised even if the player has no fighter in
    // this bracket.
    AddOrUpdateFightClubBracket(bracket);
    if (const auto participant = ParticipantIn(bracket->TournamentId, bracket.get())) {
        participant->UpdateData(*bracket);
        OnParticipantUpdated(participant);
    }
    Log::i("Bracket Updated " + TournamentDTOExtensions::LogString(*bracket), LogGroup::FightClub);
    OnBracketUpdated(*bracket);
}

void FightClub::OnTeamUpdated(const FightClubTeamUpdatedEvent& message) {
    const TournamentTeamDTO& team = *message.updateData;
    // The check for an empty list must come before front() is called below.
    if (!team.Tournament || team.FighterIds.empty()) return;
    CreateOrUpdateFightClub(*team.Tournament);
    const auto participant = GetParticipant(team.FighterIds.front());
    // The club is kept even if the fighter isn't known yet; a later SetParticipants creates the
    // participant.
    if (!participant) return;
    participant->UpdateData(team);
    OnParticipantUpdated(participant);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::FightClub);
}

void FightClub::OnTournamentLeft(const FightClubLeftEvent& message) {
    Log::i("Fight Club Left " + std::to_string(message.tournament->Id), LogGroup::FightClub);
    CreateOrUpdateFightClub(*message.tournament);
    // Sends no request itself. The participants keep their old state until
    // CreateClubsAndParticipants is next called.
    shouldRefreshParticipantsData = true;
}

// Updates sent during a disconnect may have been missed. The old data stays readable, but the next
// call for participants or brackets asks the server again.
void FightClub::MarkAsShouldRefresh() {
    shouldRefreshParticipantsData = true;
    for (const auto& [id, club] : allClubs)
        club->HasLoadedBrackets = false;
}

// Actions

void FightClub::JoinFightClub(std::int64_t fighterId, bool isForGameEvent,
                              const Delegate<std::optional<std::int64_t>>& onComplete) {
    const auto answered = [=, this](const JoinTournamentResponse& response) {
        // Copied out of the response because the callbacks below run later, when the response may
        // be gone.
        const std::int64_t club = response.Tournament->Id;
        Log::i("Fight Club Joined " + TournamentDTOExtensions::LogString(*response.Tournament), LogGroup::FightClub);
        // Must come before GetFightClubData, which reports failure for a club that hasn't been
        // entered.
        CreateOrUpdateFightClub(*response.Tournament);
        if (const auto participant = GetParticipant(fighterId)) {
            participant->JoinFightClub(club);
            participant->LatestFightClubWasEvent = isForGameEvent;
            participant->UpdateParticipantState(*response.Tournament);
            OnParticipantUpdated(participant);
            VekAnalytics::SendFightClubSignUpEvent(participant->FighterData->Level());
        }
        // The fighter has joined, even if the brackets can't be loaded yet.
        GetFightClubData(club, {this, [=](const ClubPointer&) { onComplete(club); }},
                         {this, [=](std::int16_t) { onComplete(club); }}, true);
    };
    Ask(Operations::JoinTournamentOp,
        JoinTournamentRequest::For({fighterId}, category, TournamentTierType::Small, isForGameEvent),
        {.answered = {this, answered},
         .failed = {this, [onComplete](std::int16_t) { onComplete(std::nullopt); }},
         .during = InBackground}); // the caller lets the player stop waiting
}

void FightClub::ClaimReward(std::int64_t tournamentId, const Delegate<bool>& onComplete) {
    const auto answered = [=, this](const ClaimTournamentRewardsResponse&) {
        // Sets the fighter to idle at once, so HasFightClubRewards stops counting this reward
        // without waiting for a reload. LatestStage is unaffected and can still be reported.
        if (const auto participant = ParticipantIn(tournamentId)) {
            participant->UpdateWithRewardClaimed();
            VekAnalytics::SendFightClubRewardCollect(participant->LatestStage);
        }
        NotificationManager::Instance().DownloadRedDotData(RedDotType::FightClubRewards);
        onComplete(true);
    };
    Ask(Operations::ClaimTournamentRewardsOp, {.TournamentId = tournamentId},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

// Starts the next fight for players who are viewing the club or have just seen the previous fight.
void FightClub::TryToStartFight(std::int64_t tournamentId) {
    const ClubPointer club = GetClub(tournamentId);
    const BracketPointer bracket = club ? club->GetHighestActiveUserBracket() : nullptr;
    if (!bracket) return;
    const auto own = TournamentBracketDTOExt::UsersFighter(*bracket, Gym::Current()->OwnedFighterIDs());
    if (!own) return;
    const auto* const page = dynamic_cast<ScreenOf<ClubPointer>*>(ScreensManager::Instance().CurrentScreen());
    // Comparing pointers is enough, because a club's object is created once and is neither
    // replaced nor removed from allClubs.
    const bool looksIn = page && page->Subject() == club;
    const FightManager& fights = FightManager::Instance();
    const auto& latest = fights.LatestFightWrapper();
    // Holds only while the arena still shows a fight of this category in which the same fighter
    // took part, in either corner.
    const bool hasJustFought = fights.IsInArena() && fights.CurrentFightType() == category && latest &&
                               latest->FightData &&
                               (latest->FightData->RedId == *own || latest->FightData->BlueId == *own);
    if (!looksIn && !hasJustFought) return;
    // Recorded only once the fight is really being opened. A fight skipped by the check above
    // therefore still counts as missed for OpenMissedFight.
    latestFight = {bracket->BracketId, bracket->NextRound};
    FightManager::Instance().ViewBracket(bracket->BracketId, *own, category, false);
}

void FightClub::OpenMissedFight(const FightClubTournament& club) {
    const BracketPointer bracket = club.GetHighestActiveUserBracket();
    // The date is compared along with the bracket, because a rematch after a draw keeps the
    // bracket but gets a new NextRound. With only the bracket id, leaving the first fight would
    // also suppress the rematch.
    if (bracket && bracket->GetCurrentFightID() != 0 &&
        latestFight != std::pair(bracket->BracketId, bracket->NextRound))
        TryToStartFight(club.Id());
}

FightClub::ClubPointer FightClub::ClubOfFight(std::int64_t firstFighter, std::int64_t secondFighter) const {
    // The order of the two fighters doesn't matter: 7 against 9 matches a bracket that lists 9
    // first.
    const auto isTheirs = [&](const auto& entry) {
        const TournamentBracketDTO& bracket = *entry.second;
        return (bracket.FirstFighterId == firstFighter && bracket.SecondFighterId == secondFighter) ||
               (bracket.FirstFighterId == secondFighter && bracket.SecondFighterId == firstFighter);
    };
    // Goes from the highest tournament id down, so if the same two fighters have met in several
    // known clubs, the one with the highest id is returned.
    for (const auto& [id, club] : std::views::reverse(allClubs))
        for (const auto& stage : club->Stages())
            if (std::ranges::any_of(stage.AllBrackets, isTheirs)) return club;
    return nullptr;
}

std::vector<AppearanceData> FightClub::GetFightClubCrowd(std::int64_t firstFighter, std::int64_t secondFighter) const {
    std::vector<AppearanceData> crowd;
    const ClubPointer club = ClubOfFight(firstFighter, secondFighter);
    if (!club) return crowd;
    // Skips empty places, fighters without info and the two who are fighting.
    const auto add = [&](const std::optional<std::int64_t>& fighter, const Record<FighterInfoDTO>& info) {
        if (fighter && info && *fighter != firstFighter && *fighter != secondFighter) crowd.emplace_back(*info);
    };
    // The first stage is enough, since everyone enters the club there; later stages would add the
    // same fighters again. front() is valid because ClubOfFight found its match in a stage of this
    // club.
    for (const auto& [id, bracket] : club->Stages().front().AllBrackets) {
        add(bracket->FirstFighterId, bracket->FirstFighterInfo);
        add(bracket->SecondFighterId, bracket->SecondFighterInfo);
    }
    return crowd;
}

// The lambda delays the call to Instance() until the rule is evaluated, so registering it during
// static initialization doesn't need a session.
static const RedDotRule rewards(NotificationTypes::FightClub,
                                [] { return FightClub::Instance().HasFightClubRewards(); });

}
