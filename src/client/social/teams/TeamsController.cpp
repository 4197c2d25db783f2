/*
 * Keeps the client's view of teams in step with the server and carries out the player's team
 * actions. Team records from a fetch, join, creation, edit or acceptance go through Keep, which
 * updates the objects that screens already hold and notices when the player has joined, left or
 * been rejected. Events about single members go through HandleJoined and HandleLeft. The known
 * teams are the player's own, held by UserController, and latestFetchedTeam, the last other team
 * looked at. Team data is changed before the On... signals are raised, so that listeners see the
 * new state.
 */
#include "client/social/teams/TeamsController.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/events/GameEventController.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/social/inbox/InboxController.h"
#include "client/social/teams/Screens.h"
#include "shared/data/Storage.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Popups.h"
#include "texts/Social.h"
#include "texts/Teams.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// The page size serves three purposes that must agree: the count requested, the test for the last
// page, and the step by which the skip value grows.
constexpr std::int32_t numberOfTeamsToGet = 20;
constexpr auto SkipKey = "TeamsSearchSkip"; // the number of suggestions that the player has seen

UserTeam& Own() {
    return UserController::UserTeam();
}

// 0 when the player has lost the team while a question about it was open. The server then refuses.
std::int64_t OwnId() {
    return Own().TeamID().value_or(0);
}

std::int64_t Self() {
    return UserController::CurrentOrLastUserID();
}

TeamData::Members Wrap(const RecordList<TeamMemberDTO>& records) {
    TeamData::Members members;
    for (const auto& record : records)
        members.push_back(std::make_shared<TeamMemberData>(record));
    return members;
}

// Warnings about the team season for a player who leaves, or who removes a member.
struct SeasonTexts {
    std::string (*onlyRegistered)(const std::string& weightClass);
    std::string (*onlyAccepted)(const std::string& weightClass);
    LocalizedTerm participates;
    bool isYesNo = false; // the answers to the usual question
};

// Asks for confirmation, or shows why the player can't leave.
void AskBeforeGoing(std::int64_t userId, const SeasonTexts& texts, const std::string& question,
                    const Delegate<>& onGo) {
    using enum TeamSeasonTie::Reason;
    PopupSystem& popups = PopupSystem::Instance();
    const TeamVsTeamController& season = TeamVsTeamController::Instance();
    const TeamSeasonTie tie = season.TieOf(userId);
    // A fighter taking part rules out leaving, so the player gets a plain message and onGo is
    // never called.
    if (tie.reason == Participates) return popups.ShowMessagePopup(texts.participates);
    const auto weightClass = Storage::GetGrid<WeightClassGSI>()->Get(tie.weightClass);
    // The name is needed only for the season warnings. Without a matching row it stays empty.
    const std::string name = weightClass ? weightClass->Name() : "";
    const bool losesRewards = userId == Self() && season.HasRewardsToCome();
    // A season warning replaces the usual question, while the note about lost rewards goes in
    // front of either. The yes and no answers fit only the usual question, so they are dropped
    // when a warning takes its place.
    popups.ShowConfirmationPopup((losesRewards ? Screens_TeamInfo::LeaveTeamInSeason.Text() + "\n" : "") +
                                     (tie.reason == OnlyRegisteredFighter ? texts.onlyRegistered(name)
                                      : tie.reason == OnlyAcceptedFighter ? texts.onlyAccepted(name)
                                                                          : question),
                                 onGo, {}, {.yesNo = texts.isYesNo && tie.reason == None});
}

}

// Turns the raw parameters of an event into the message type before calling the handler, so that
// handlers deal with typed messages only. The subscription is tied to this controller.
template<class Message>
void TeamsController::SubscribeEvent(CustomEventCode code, std::function<void(const Message&)> handle) {
    const auto read = [handle = std::move(handle)](const ParameterDictionary& parameters) {
        handle(ServerOperationMapper::Get<Message>(parameters));
    };
    CustomNetwork::SubscribeEvent(code, {this, read});
}

TeamsController& TeamsController::Instance() {
    return Session::Get<TeamsController>();
}

TeamsController::TeamsController() {
    using enum CustomEventCode;
    // Joining and applying share one handler, because the level in the member's record tells them
    // apart.
    SubscribeEvent<TeamJoinEventDTO>(TeamJoin, [this](const auto& told) { HandleJoined(told.TeamId, told.NewMember); });
    SubscribeEvent<SendTeamMemberRequestEventDTO>(
        TeamRequestJoin, [this](const auto& told) { HandleJoined(told.TeamId, told.Applicant); });
    SubscribeEvent<TeamLeaveEventDTO>(TeamLeave,
                                      [this](const auto& told) { HandleLeft(told.TeamId, told.MemberUserId); });
    SubscribeEvent<TeamRemoveMemberEventDTO>(TeamRemoveMember,
                                             [this](const auto& told) { HandleLeft(told.TeamId, told.MemberUserId); });
    // Being accepted brings the whole team, and Keep makes it the player's own. An event without a
    // team changes nothing.
    SubscribeEvent<AcceptTeamMemberRequestEventDTO>(TeamAcceptMember, [this](const auto& told) {
        if (told.Team) Keep(told.Team);
    });
    // The player's own application is taken out of the cached team first, so that listeners to
    // OnRejected no longer find it. The signal is raised even if the team isn't cached.
    SubscribeEvent<RejectTeamMemberRequestEventDTO>(TeamRejectMember, [this](const auto& told) {
        if (const TeamPointer team = GetCachedTeam(told.TeamId)) team->RemoveMember(Self());
        OnRejected(told.TeamId);
    });
    SubscribeEvent<PromoteTeamMemberEventDTO>(TeamPromoteMember, [this](const auto& told) {
        if (const TeamPointer team = GetCachedTeam(told.TeamId)) team->UpdateMembersList(Wrap(told.NewMemberList));
    });
    SubscribeEvent<RemoveInvalidTeamApplicantsEventDTO>(RemoveInvalidApplicants, [](const auto& told) {
        if (const TeamPointer team = Own().UserTeamData())
            for (const auto& applicant : told.RemovedApplicants)
                team->RemoveMember(applicant->UserId);
    });
    SubscribeEvent<ShareTeamLinkEventDTO>(NewTeamShareLink, [](const auto& told) {
        if (const TeamPointer team = Own().UserTeamData()) team->UpdateShareTeamLinkDate(told.LastSharedTeamLink);
    });
    OnEventsConnected() += {this, &TeamsController::CatchUp};
}

// Creating the instance is what subscribes to the events, so it is done at start and not at the
// first use by a screen.
TAKE_PART(InitializeControllers, FeatureStage::Social, [] { TeamsController::Instance(); });

// Changes by others

void TeamsController::HandleJoined(std::int64_t teamId, const Record<TeamMemberDTO>& member) {
    // A missing member record leaves team null, which skips the update, and the later check ends
    // the method.
    const TeamPointer team = member ? GetCachedTeam(teamId) : nullptr;
    // Must be read before UpdateMember, after which the member would be found in any case.
    const bool isNew = team && !team->GetTeamMember(member->UserId);
    if (team) team->UpdateMember(std::make_shared<TeamMemberData>(member));
    if (isNew) team->OnUpdated(*team, TeamDataUpdateType::AddOrUpdateMember);
    // Applicants stop here, since their level isn't Member yet. Full members are announced only
    // for the player's own team.
    if (!member || member->MemberLevel != TeamMembershipLevel::Member || !Own().IsUserTeam(teamId)) return;
    OnMemberJoined(member->UserId);
    LoadUserTeamData(); // the team's score and rank have changed too
}

void TeamsController::HandleLeft(std::int64_t teamId, std::int64_t userId) {
    // Read before anything changes, because the later steps still need to know whose team it was
    // after LeaveTheCurrentTeam has run.
    const bool isOwn = Own().IsUserTeam(teamId);
    // The local pointer keeps the team object alive while the player's link to it is cut.
    // RemoveMember can then still work on the object that a screen may be showing.
    if (const TeamPointer team = GetCachedTeam(teamId)) {
        if (isOwn && userId == Self()) latestFetchedTeam = team; // the player may still be viewing it
        if (isOwn && userId == Self()) Own().LeaveTheCurrentTeam();
        team->RemoveMember(userId);
    } else if (isOwn && userId == Self()) {
        // The player's team is known by its ID, but its data hasn't been loaded, so there is no
        // object to update.
        Own().LeaveTheCurrentTeam();
    }
    // Runs after the team has been left, so that the fighters lose its tag. If someone else left,
    // the tag stays and the team is reloaded at the end instead.
    if (userId == Self()) WearTeam();
    if (isOwn) OnMemberLeft(userId);
    if (isOwn && userId != Self()) LoadUserTeamData();
}

// Teams

// The player may have joined or lost a team while the client was offline.
void TeamsController::CatchUp() {
    // Covers three states: a loaded own team is reloaded, an own team not yet loaded is left
    // alone, and a player without a team is checked for answers to applications.
    if (!CanRequestTeamData()) return;
    if (Own().IsUserTeamDataLoaded()) return LoadUserTeamData();
    if (Own().IsOnTeam()) return; // it loads when the player needs it
    // Keep compares the fetched record with the cached application, so this one request reveals
    // both an acceptance and a rejection.
    if (IsWaitingFor(latestFetchedTeam)) GetTeamData(latestFetchedTeam->TeamId(), {}, {}, Failure::IsSilent);
    // Any of the teams to which the player has applied may have accepted.
    const auto answered = [this](const ManagerProfileInfoResponse& response) {
        // A team ID other than 0 in the player's own profile means that a team has taken them in.
        // The fetch is skipped if the request above has already put the player on a team.
        for (const auto& profile : response.ManagerProfileInfos)
            if (profile->UserId == Self() && profile->TeamId != 0 && !Own().IsOnTeam())
                GetTeamData(profile->TeamId, {}, {}, Failure::IsSilent);
    };
    ManagerProfileInfoRequest request;
    request.UserId = Self();
    Ask(Operations::ManagerProfileInfoOp, request, {.answered = {this, answered}, .failure = Failure::IsSilent});
}

bool TeamsController::IsWaitingFor(const TeamPointer& team) {
    return team && team->GetMembershipLevel(Self()) == TeamMembershipLevel::Pending;
}

// Keeps the object of a known team, because screens may be using it.
TeamsController::TeamPointer TeamsController::Keep(const Record<TeamDTO>& record) {
    const auto fresh = std::make_shared<TeamData>(record);
    // If the server no longer lists the player in their own team, the departure is handled first.
    // The steps below then treat the record as that of a foreign team, whose object HandleLeft has
    // kept in latestFetchedTeam.
    if (Own().IsUserTeam(fresh->TeamId()) && !fresh->IsTeamMember(Self())) HandleLeft(fresh->TeamId(), Self());
    TeamPointer team = GetCachedTeam(fresh->TeamId());
    // The cached level must be compared before the update overwrites it. Pending in the cache and
    // None in the new record means that the application was turned down.
    const bool isRejected = IsWaitingFor(team) && fresh->GetMembershipLevel(Self()) == TeamMembershipLevel::None;
    if (!team) team = fresh;
    const bool isNewMember = fresh->IsTeamMember(Self()) && !Own().IsOnTeam();
    const bool isOwn = Own().IsUserTeam(fresh->TeamId());
    // Also has to be read before the update. If the own team wasn't loaded, team is fresh itself
    // and the tags are equal.
    const bool hasOtherTag = isOwn && team->Tag() != fresh->Tag();
    // The known object becomes the player's team, so screens that show it stay linked. The cache
    // is cleared because GetCachedTeam now finds the team through the player.
    if (isNewMember) {
        latestFetchedTeam = nullptr;
        Own().JoinTeam(team);
    }
    // The own team is updated through UserTeam and a cached foreign team in place. A team not
    // known before becomes the new latestFetchedTeam and displaces the last one.
    if (isOwn || isNewMember)
        Own().UpdateTeamData(fresh);
    else if (team != fresh)
        team->Update(*fresh);
    else
        latestFetchedTeam = fresh;
    if (isNewMember || hasOtherTag) WearTeam();
    // Raised only now, when the cached team no longer shows the application.
    if (isRejected) OnRejected(fresh->TeamId());
    if (isNewMember) {
        // The chat then opens with the team's channel.
        UserPlayerPrefs::SetString(Constant::PlayerPref::lastSeenChatChannel, team->ChatChannel());
        InboxController::Instance().Reload(); // the team's invitation is gone now
        OnMemberJoined(Self());
    }
    // For the own team the pointer is read again from UserTeam, which has just processed the new
    // data.
    return Own().IsUserTeam(team->TeamId()) ? Own().UserTeamData() : team;
}

// Puts the team's tag on the player's fighters. Also reloads the events, since some are only for players with a team.
void TeamsController::WearTeam() {
    // Without a team, the fighters get ID 0 and an empty tag, which clears what they wore before.
    // There may be no current gym, but the events are marked for reloading in any case.
    const TeamPointer team = Own().UserTeamData();
    if (Gym* const gym = Gym::Current())
        gym->UpdateOwnedFightersTeamData(team ? team->TeamId() : 0, team ? team->Tag() : "");
    GameEventController::Instance().SetNeedsToReloadEvents();
}

// A player who is already on a team may load its data even while the feature is still locked for
// them.
bool TeamsController::CanRequestTeamData() {
    return UserController::HasUserData() &&
           (UserController::UserUnlocks().IsUnlocked(Unlocks::Teams) || Own().IsOnTeam());
}

void TeamsController::LoadUserTeamData(const Delegate<bool>& onComplete) {
    // Callers may call this without checking first: when no request is possible, onComplete gets
    // false at once.
    if (!CanRequestTeamData() || !Own().IsOnTeam()) return onComplete(false);
    const auto loaded = [onComplete](const TeamPointer&) {
        // Some rewards depend on how long the player has been in the team.
        for (const auto reward : {NotificationTypes::TVTStageReward, NotificationTypes::TVTMilestoneReward})
            NotificationManager::Instance().RequestRefreshNotification(reward);
        // Asks again instead of passing true, because Keep may have found that the player is no
        // longer in the team.
        onComplete(Own().IsOnTeam());
    };
    GetTeamData(*Own().TeamID(), {this, loaded}, {this, [onComplete](std::int16_t) { onComplete(false); }},
                Failure::IsSilent);
}

void TeamsController::GetTeamData(std::int64_t teamId, const Delegate<const TeamPointer&>& onRetrieved,
                                  const FailCallback& onFail, Failure failure) {
    // An answer without a team doesn't count as a failed operation for Ask, so it is reported by
    // hand here: onFail gets the code, and a popup follows only if the failure is to be told.
    constexpr auto noTeam = static_cast<std::int16_t>(CustomErrorCode::GetTeamFailed);
    const auto answered = [=, this](const GetTeamResponse& response) {
        if (response.TeamDto) return onRetrieved(Keep(response.TeamDto));
        Log::e("Failed to get team data");
        onFail(noTeam);
        if (failure == Failure::IsTold) OperationErrorHandler::SimpleMessageShowPopup(noTeam);
    };
    Ask(Operations::GetTeamOp, {.TeamId = teamId},
        {.answered = {this, answered}, .failed = onFail, .failure = failure});
}

// Knows two teams at most, and never asks the server. The result is null for other teams, and can
// be null for the player's own while its data isn't loaded.
TeamsController::TeamPointer TeamsController::GetCachedTeam(std::int64_t teamId) const {
    if (Own().IsUserTeam(teamId)) return Own().UserTeamData();
    return latestFetchedTeam && latestFetchedTeam->TeamId() == teamId ? latestFetchedTeam : nullptr;
}

void TeamsController::GetTeamsData(const Search& search, const Delegate<const Teams&>& onComplete) {
    // Only suggestions, which are searches without a name, go on from the stored position. A
    // search by name starts at the first match.
    const std::int32_t skip = search.name.empty() ? UserPlayerPrefs::GetInt(SkipKey, 0) : 0;
    const int number = ++searches;
    const auto answered = [=, this](const GetTeamsListResponse& response) {
        // Answers may arrive out of order. If a second search raises the counter to 2, the answer
        // to number 1 is dropped, and its onComplete isn't called.
        if (number != searches) return;
        const auto count = std::ssize(response.TeamListDto);
        // A page that isn't full is the last one. The position must be reset before the repeated
        // call below: with a skip of 40 and no results, the second request then reads 0 and can't
        // repeat itself again.
        if (count < numberOfTeamsToGet) UserPlayerPrefs::SetInt(SkipKey, 0);
        // The player has seen all suggestions: start again.
        if (count == 0 && skip > 0) return GetTeamsData(search, onComplete);
        Teams teams;
        for (const auto& record : response.TeamListDto)
            teams.push_back(std::make_shared<TeamData>(record));
        // Teams with the most members come first, and teams of equal size keep the server's order.
        std::ranges::stable_sort(teams, std::ranges::greater(),
                                 [](const TeamPointer& team) { return team->GetMembers().size(); });
        onComplete(teams);
    };
    Ask(Operations::GetTeamsListOp,
        {.Name = search.name,
         .Count = numberOfTeamsToGet,
         .Skip = skip,
         .ShowOnlyOpenTeams = search.onlyOpen,
         .ShowMeetsRequirmentTeams = search.meetRequirement},
        {.answered = {this, answered}});
}

// Moves the suggestions on by a page, from 0 to 20 to 40. GetTeamsData doesn't do this itself, so
// repeating a search without this call requests the same page.
void TeamsController::UpdateNextTeamsDataSkipValue() {
    UserPlayerPrefs::SetInt(SkipKey, UserPlayerPrefs::GetInt(SkipKey, 0) + numberOfTeamsToGet);
}

// Player actions

std::string TeamsController::ReasonToWait() {
    // An empty result means that teams are unlocked. If no chapter is known to unlock them, the
    // text is built with an empty chapter number.
    if (UserController::UserUnlocks().IsUnlocked(Unlocks::Teams)) return {};
    const auto chapter = ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::Teams);
    return Screens_Popup::CantJoinFeatureLocked(chapter ? std::to_string(*chapter) : std::string());
}

// Returns the first reason that applies, or an empty string if the player may join. The order
// decides which message is shown: a locked feature comes before the team's limits, and a repeated
// application comes last.
std::string TeamsController::GetErrorOnJoin(const TeamData& team) {
    const TeamDTO& wanted = *team.WrappedDTO();
    if (std::string reason = ReasonToWait(); !reason.empty()) return reason;
    if (Own().IsOnTeam()) return Screens_TeamInfo::AlreadyInTeam;
    if (team.TeamIsFull()) return Screens_Popup::MaxTeamMembersReached;
    // Both minimums must be reached, and meeting them exactly is enough: with a minimum of 500
    // points, 499 are refused and 500 pass.
    if (UserController::UserEconomy().Points().Count < wanted.MinManagerPoints ||
        UserController::UserGymData()->HighestGymTier() < wanted.MinimumGymTier)
        return Screens_TeamInfo::CannotJoinMsg;
    if (team.GetMembershipLevel(Self()) == TeamMembershipLevel::Pending) return Screens_TeamInfo::RepeatSendRequestMsg;
    return {};
}

// Doesn't test the conditions itself, so callers should ask GetErrorOnJoin first, as
// ConsiderInvitation does. The returned team shows whether the player was taken in or has only
// applied, and onJoined is called in both cases.
void TeamsController::JoinTeam(std::int64_t teamId, const Delegate<const TeamPointer&>& onJoined) {
    const auto answered = [this, onJoined](const JoinTeamResponse& response) {
        const TeamPointer team = Keep(response.TeamDto);
        if (team->GetMembershipLevel(Self()) == TeamMembershipLevel::Pending)
            PopupSystem::Instance().ShowMessagePopup(Screens_JoinTeam::ApplyToPrivateTeamMessage);
        onJoined(team);
    };
    Ask(Operations::JoinTeamOp, {.TeamId = teamId, .UserId = Self()}, {.answered = {this, answered}});
}

void TeamsController::ConsiderInvitation(std::int64_t teamId) {
    if (Own().IsUserTeam(teamId)) return PopupSystem::Instance().ShowMessagePopup(Screens_ChatScreen::AlreadyAmember);
    // The callback holds the handle of the loading cover, so it lives as long as the callback
    // does. The team's screen opens before the check, so the player sees the team even when an
    // error or the question follows.
    const auto show = [this, cover = PopupSystem::Instance().CoverWithLoading()](const TeamPointer& team) {
        ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, team->TeamId());
        const std::string error = GetErrorOnJoin(*team);
        if (!error.empty()) return PopupSystem::Instance().ShowMessagePopup(error);
        PopupSystem::Instance().ShowConfirmationPopup(Screens_ChatScreen::ConfirmationJoinMessage,
                                                      {this, [this, id = team->TeamId()] { JoinTeam(id, {}); }});
    };
    GetTeamData(teamId, {this, show});
}

// The draft's ID isn't sent. The returned record lists its creator as a member, so Keep treats it
// like a newly joined team.
void TeamsController::CreateTeam(const TeamData& draft, const Delegate<const TeamPointer&>& onCreated) {
    const TeamDTO& team = *draft.WrappedDTO();
    const auto answered = [this, onCreated](const CreateTeamResponse& response) { onCreated(Keep(response.TeamDto)); };
    Ask(Operations::CreateTeamOp,
        {.Name = team.Name,
         .Tag = team.Tag,
         .Description = team.Description,
         .Flag = team.Flag,
         .BadgeIcon = team.BadgeIcon,
         .BadgeColor = team.BadgeColor,
         .BadgeBackground = team.BadgeBackground,
         .MinimumGymTier = team.MinimumGymTier,
         .MinManagerPoints = team.MinManagerPoints,
         .IsPrivate = team.IsPrivate},
        {.answered = {this, answered}});
}

// Keep applies the answer to the team object already in use, and if the tag has changed, it also
// updates the fighters.
void TeamsController::EditTeam(const TeamData& edited, const Delegate<const TeamPointer&>& onEdited) {
    const TeamDTO& team = *edited.WrappedDTO();
    const auto answered = [this, onEdited](const EditTeamResponse& response) { onEdited(Keep(response.TeamDto)); };
    Ask(Operations::EditTeamOp,
        {.TeamId = team.TeamId,
         .Name = team.Name,
         .Tag = team.Tag,
         .Flag = team.Flag,
         .BadgeIcon = team.BadgeIcon,
         .BadgeColor = team.BadgeColor,
         .BadgeBackground = team.BadgeBackground,
         .MinimumGymTier = team.MinimumGymTier,
         .MinManagerPoints = team.MinManagerPoints,
         .IsPrivate = team.IsPrivate,
         .Description = team.Description},
        {.answered = {this, answered}});
}

void TeamsController::LeaveTeam(const Delegate<>& onLeave) {
    const TeamPointer team = Own().UserTeamData();
    if (!team) return;
    // A leader can go only as the last one in the list: with two members the request ends in a
    // message, with one it goes on to the question.
    const bool isLeader = team->IsLeader(Self());
    if (isLeader && team->GetMembers().size() > 1)
        return PopupSystem::Instance().ShowMessagePopup(Screens_TeamInfo::CannotLeave);
    // The team is captured, so its ID is still at hand after the player's link to it is gone.
    const auto answered = [this, team, onLeave](const LeaveTeamResponse&) {
        HandleLeft(team->TeamId(), Self());
        onLeave();
    };
    const auto leave = [this, team, answered, onLeave] {
        // The player may have lost this team while the question was open. The goal is then already
        // reached, so onLeave runs without a request.
        if (!Own().IsUserTeam(team->TeamId())) return onLeave();
        Ask(Operations::LeaveTeamOp, {.TeamId = team->TeamId()}, {.answered = {this, answered}});
    };
    AskBeforeGoing(Self(),
                   {[](const std::string& name) -> std::string {
                        return Screens_TeamInfo::LeaveTeamHisFighterIsTheOnlyOneInTvt(name);
                    },
                    [](const std::string& name) -> std::string {
                        return Screens_TeamInfo::LeaveTeamHisFighterIsTheOnlyOneAcceptedInTvt(name);
                    },
                    Screens_TeamInfo::TVTUserCannotLeave},
                   isLeader ? Screens_TeamInfo::LeaderLeaveTeam : Screens_TeamInfo::LeaveTeamMessage, {this, leave});
}

// Members. While a question was open, another officer may have done what it is about, or the player may have lost their
// rank.

void TeamsController::RemoveMemberFromTeam(std::int64_t userId) {
    AskBeforeGoing(userId,
                   {[](const std::string& name) -> std::string {
                        return Screens_TeamInfo::RemoveTeamMemberHisFighterIsTheOnlyOneInTvt(name);
                    },
                    [](const std::string& name) -> std::string {
                        return Screens_TeamInfo::RemoveMemberHisFighterIsTheOnlyOneAcceptedInTvt(name);
                    },
                    Screens_TeamInfo::TVTMemberCannotLeave, true},
                   Screens_TeamInfo::RemoveTeamMember, {this, [this, userId] { Remove(userId); }});
}

// Runs after the confirmation, so the membership and the player's rank are checked again against
// the current data. If either no longer holds, nothing is sent.
void TeamsController::Remove(std::int64_t userId) {
    const TeamPointer own = Own().UserTeamData();
    if (!own || !own->IsTeamMember(userId) || !own->HasOfficerPrivileges(Self())) return;
    const auto answered = [this, userId](const RemoveTeamMemberResponse& response) {
        if (const TeamPointer team = Own().UserTeamData())
            team->RemoveMemberFromMemberList(Wrap(response.MembersListDto));
        GameEventController::Instance().SetNeedsToReloadEvents();
        OnMemberLeft(userId);
    };
    Ask(Operations::RemoveTeamMemberOp, {.TeamId = OwnId(), .MemberId = userId}, {.answered = {this, answered}});
}

// Sends nothing unless the player is the leader, the other user is in the team and the level
// really changes. Without a loaded team both levels are None, which ends it as well.
void TeamsController::ChangeMembershipLevel(std::int64_t userId, TeamMembershipLevel newLevel) {
    const TeamMembershipLevel level = GetMembershipLevel(userId);
    const bool isLeader = GetMembershipLevel(Self()) == TeamMembershipLevel::Leader;
    if (level == TeamMembershipLevel::None || level == newLevel || !isLeader) return;
    const auto answered = [](const PromoteTeamMemberResponse& response) {
        if (const TeamPointer team = Own().UserTeamData()) team->UpdateMembersList(Wrap(response.MembersListDto));
    };
    Ask(Operations::PromoteTeamMemberOp, {.UserId = userId, .Rank = newLevel, .TeamId = OwnId()},
        {.answered = {this, answered}});
}

void TeamsController::RespondToNonMemberRequest(std::int64_t userId, bool accepted) {
    const auto answered = [this, userId, accepted](const RespondToTeamJoinRequestResponse& response) {
        const auto members = Wrap(response.MembersListDto);
        if (const TeamPointer team = Own().UserTeamData()) {
            team->UpdateMembersList(members);
            team->RemoveMemberFromMemberList(members);
        }
        // The list is updated for either answer, but only an accepted applicant is announced as a
        // new member.
        if (accepted) OnMemberJoined(userId);
    };
    Ask(Operations::RespondToTeamJoinRequestOp, {.TeamId = OwnId(), .UserId = userId, .accepted = accepted},
        {.answered = {this, answered}});
}

void TeamsController::ShareTeamLink(const Delegate<>& onSend) {
    const auto answered = [onSend](const ShareTeamLinkResponse& response) {
        // The date comes from the server's answer, not from the device's clock. Shares reported by
        // the NewTeamShareLink event set it in the same way.
        if (const TeamPointer team = Own().UserTeamData()) team->UpdateShareTeamLinkDate(response.sent);
        onSend();
    };
    Ask(Operations::ShareTeamLinkOp, {.TeamId = OwnId()}, {.answered = {this, answered}});
}

void TeamsController::InviteFriendToTeam(std::int64_t friendId, const Delegate<>& onSend) {
    Ask(Operations::InviteFrientToTeamOp, {.ToUserId = friendId},
        {.answered = {this, [onSend](const InviteFrientToTeamResponse&) { onSend(); }}});
}

// Gives None both for users outside the team and when the player has no loaded team.
TeamMembershipLevel TeamsController::GetMembershipLevel(std::int64_t userId) {
    const TeamPointer team = Own().UserTeamData();
    return team ? team->GetMembershipLevel(userId) : TeamMembershipLevel::None;
}

TeamMembershipLevel TeamsController::NextMembershipLevelPromotion(std::int64_t userId) {
    using enum TeamMembershipLevel;
    const TeamMembershipLevel level = GetMembershipLevel(userId);
    // Goes one step up, from Member to Veteran and from Veteran to Leader. None means that there
    // is no promotion, as for a leader, an applicant or someone outside the team.
    return level == Member ? Veteran : level == Veteran ? Leader : None;
}

// Takes a level from NextMembershipLevelPromotion. Leader is always possible and None never is,
// and both return before the team is read. Only Veteran needs a loaded team.
bool TeamsController::CheckIfMemberCanBePromoted(TeamMembershipLevel nextLevel) {
    using enum TeamMembershipLevel;
    if (nextLevel != Veteran) return nextLevel == Leader;
    const auto members = Own().UserTeamData()->GetMembers();
    const auto veterans = std::ranges::count(members, Veteran, &TeamMemberData::MemberLevel);
    // The limit must not be reached yet: if it is 3, a third veteran can be named while there are
    // two, but not a fourth.
    return static_cast<float>(veterans) < ConfigHelper::Get(ConfigTypes::max_team_veterans);
}

}
