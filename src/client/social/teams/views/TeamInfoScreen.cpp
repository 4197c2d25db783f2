/*
 * Draws one team from a shared TeamData and turns button presses into controller calls, popups and
 * other screens. A refresh runs Load, which fetches the team and passes it to ShowTeam. ShowTeam
 * moves the event subscriptions to that object and calls FillScreenData, which later update events
 * also call directly. FillScreenData works out the player's level before it reaches the button
 * sections, because they depend on it. The fighters under the banner come from a separate request,
 * made only when the screen gets its first team.
 */
#include "client/social/teams/views/TeamInfoScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/social/SocialBundlesHelper.h"
#include "client/social/chat/Screens.h"
#include "client/social/teams/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/social/teams/views/TeamMembersScreen.h"
#include "client/social/teams/views/TeamRows.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TeamBadge.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Teams.h"

#include <algorithm>
#include <map>

namespace tolvex {

using namespace ScriptLocalization;
using Level = TeamMembershipLevel;

// Only the scene references are listed here. teamData, membershipLevel and isInviting are run-time
// state and stay out of the list.
DESCRIBE(TeamInfoScreen, VekScreen) {
    FIELDS(home, figures, banner, streak, backgroundBadge, teamBadge, teamNameLabel, tagLabel, teamFlag, statusLabel,
           reigningTVTChampionsIndicator, descriptionLabel, memberAmountLabel, onlineLabel, teamIsFullLabel,
           accoladeGrid, members, minGymTierLabel, minManagerScoreLabel, memberButtonsSection, nonMemberButtonsSection,
           leaderButtonsSection, leaderOptionsTitle, joinButton, applicationsButton, applicationsRedDot,
           changeTeamDetailsButton, inviteButton, recruitButton, recruitCoolDownTimer, moreMenu);
    HANDLERS(OnTeamChat, OnMembers, OnApplications, OnSearchTeams, OnLeaveTeam, OnChangeTeamInfo, OnJoinOrApply,
             OnShareTeamLink, OnInviteFriends, OnTeamVsTeam, ToggleMore);
}

void TeamInfoScreen::Init() {
    VekScreen::Init();
    members->OnPressed += {this, &TeamInfoScreen::OpenMember};
}

void TeamInfoScreen::ReturnTo() {
    VekScreen::ReturnTo();
    // The flag is cleared in the same step that reads it, so the popup reopens once. A later
    // return from some other screen finds it false.
    if (std::exchange(isInviting, false)) OnInviteFriends();
}

void TeamInfoScreen::RefreshScreen() {
    ChangeCrossPanelTitle("");
    // A refresh closes the extra menu, so it does not stay open over newly loaded data.
    moreMenu->SetActive(false);
    Load();
}

// Shows the known data at once and updates it after the response. The screen keeps showing the same team, even when the
// player has left it.
void TeamInfoScreen::Load() {
    // The team already on show comes first, then the subject, then the player's own team. With
    // subject 42 the first load asks for 42, and later refreshes take the id from teamData.
    // Without a subject or a team of one's own the id is 0, and the request then decides what
    // happens.
    const std::int64_t id =
        teamData ? teamData->TeamId() : Subject().value_or(UserController::UserTeam().TeamID().value_or(0));
    auto& teams = TeamsController::Instance();
    // This may set teamData through ShowTeam, so it has to run before the next line tests
    // teamData.
    if (const auto known = teams.GetCachedTeam(id)) ShowTeam(known);
    // The screen is covered only when the cache had nothing to show. The lambda holds the result
    // of CoverScreen, which therefore lives at least as long as the callback does.
    const auto show = [this, cover = teamData ? nullptr : CoverScreen()](const auto& team) { ShowTeam(team); };
    teams.GetTeamData(id, {this, show}, {this, &TeamInfoScreen::HandleMissing});
}

// Closes the screen when the team no longer exists.
void TeamInfoScreen::HandleMissing(std::int16_t errorCode) {
    // While no team is shown, every error closes the screen, since there is nothing to look at.
    // Once a team is shown, only GetTeamFailed does, and other errors leave the known data in
    // place.
    if (!teamData || errorCode == static_cast<std::int16_t>(CustomErrorCode::GetTeamFailed)) OnBack();
}

// Takes teams from the cache, from the server's answer and from a successful join, so the object
// may be the one already shown or a new one for the same team. The comparison is by pointer,
// because the subscriptions belong to the object and not to the team's id.
void TeamInfoScreen::ShowTeam(const std::shared_ptr<TeamData>& team) {
    if (teamData != team) {
        // Both handlers are removed while teamData still points to the old object. Otherwise that
        // object would go on redrawing this screen after it was replaced.
        if (teamData) teamData->OnUpdated -= {this, &TeamInfoScreen::RefreshUIFromUpdatedTeamData};
        if (teamData) teamData->OnShareLinkCoolDownChanged -= {this, &TeamInfoScreen::SetupRecruitTimerFromDTO};
        // Must be read before the assignment below, which makes teamData non-null.
        const bool isFirst = !teamData;
        teamData = team;
        team->OnUpdated += {this, &TeamInfoScreen::RefreshUIFromUpdatedTeamData};
        team->OnShareLinkCoolDownChanged += {this, &TeamInfoScreen::SetupRecruitTimerFromDTO};
        // LoadFighters reads teamData, so it comes after the assignment. A replacement object does
        // not repeat the request.
        if (isFirst) LoadFighters();
    }
    // Runs for an unchanged pointer as well, since the contents of the same object may have
    // changed.
    FillScreenData();
}

// Needs teamData to be set. Besides ShowTeam, the team's update event and the recruiting countdown
// call it, so it must be able to run again at any time without adding subscriptions or sending
// requests.
void TeamInfoScreen::FillScreenData() {
    const TeamDTO& team = *teamData->WrappedDTO();
    const std::int64_t self = UserController::CurrentOrLastUserID();
    membershipLevel = teamData->GetMembershipLevel(self);
    home->SetActive(true);

    const Color color = teamData->GetTeamColorWithBrightnessLimit(0.45F);
    banner->SetColor(color);
    // The streak takes the banner's colour but keeps its own transparency.
    streak->SetColor(color.WithAlpha(streak->Alpha()));
    backgroundBadge->Init(team.BadgeIcon, team.BadgeBackground, -1, false);
    teamBadge->Init(*teamData);
    // The name, the tag and the description are free text, so they are escaped to show markup
    // characters literally.
    teamNameLabel->SetText(ui::Markup::Escape(teamData->Name()));
    tagLabel->SetText(ui::Markup::Escape("[" + teamData->Tag() + "]"));
    tagLabel->SetColor(ui::Ink::Named(team.TvtChampion ? "accent" : "info"));
    reigningTVTChampionsIndicator->SetActive(team.TvtChampion);
    // A flag of 0 means that the team has none. The sprite name is still set below, but on a
    // hidden object.
    teamFlag->Object().SetActive(team.Flag != 0);
    teamFlag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(team.Flag)));
    statusLabel->SetText(team.IsPrivate ? Screens_TeamInfo::Private : Screens_TeamInfo::TeamOpen);
    descriptionLabel->SetText(ui::Markup::Escape(team.Description));

    // Colours a requirement by whether the player meets it. With a minimum tier of 5, a highest
    // tier of 5 gives "text" and 4 gives "bad".
    const auto own = [&](bool isEnough) { return ui::Ink::Named(isEnough ? "text" : "bad"); };
    minGymTierLabel->SetText(GlobalizationServiceFormatter::NumberToString(team.MinimumGymTier));
    minGymTierLabel->SetColor(own(UserController::UserGymData()->HighestGymTier() >= team.MinimumGymTier));
    minManagerScoreLabel->SetText(GlobalizationServiceFormatter::NumberToString(team.MinManagerPoints));
    minManagerScoreLabel->SetColor(own(UserController::UserEconomy().Points().Count >= team.MinManagerPoints));

    const auto all = teamData->GetSortedMembers();
    const auto most = ConfigHelper::GetInt(ConfigTypes::max_team_members);
    memberAmountLabel->SetText(Screens_TeamInfo::MemberAmount(all.size(), most));
    onlineLabel->SetText(Screens_TeamInfo::OnlineCount(
        std::ranges::count_if(all, [](const auto& member) { return member->WrappedDTO()->IsOnline; })));
    teamIsFullLabel->SetActive(teamData->TeamIsFull());
    members->Show(all);
    ToggleStateBasedElements();
    SetupAccolades();
}

// Sets the visible sections and the button states from membershipLevel, which must be up to date.
// An applicant whose request is pending counts as a non-member here and so still sees the join
// button, disabled and labelled as pending.
void TeamInfoScreen::ToggleStateBasedElements() {
    const bool isMember = membershipLevel != Level::None && membershipLevel != Level::Pending;
    const bool isOfficer = membershipLevel == Level::Leader || membershipLevel == Level::Veteran;
    memberButtonsSection->SetActive(isMember);
    nonMemberButtonsSection->SetActive(!isMember);
    leaderButtonsSection->SetActive(isOfficer);
    changeTeamDetailsButton->SetActive(membershipLevel == Level::Leader);
    joinButton->SetInteractable(membershipLevel == Level::None && !teamData->TeamIsFull());
    // Pending is tested before privacy, so an applicant to a private team sees the pending text
    // and not the offer to apply.
    SetButtonText(*joinButton, membershipLevel == Level::Pending ? Screens_JoinTeam::Pending
                               : teamData->IsPrivate()           ? Screens_TeamInfo::Apply
                                                                 : Screens_JoinTeam::Join);
    // Everything below belongs to the leader section, which is hidden for other players.
    if (!isOfficer) return;
    leaderOptionsTitle->SetText(membershipLevel == Level::Leader ? Screens_TeamInfo::LeaderOptionsTitle
                                                                 : Screens_TeamInfo::VeteranOptionsTitle);
    inviteButton->SetInteractable(!teamData->TeamIsFull());
    const auto applications = teamData->GetTeamApplications().size();
    SetButtonText(*applicationsButton, applications == 0 ? std::string(Screens_TeamInfo::Applications)
                                                         : Screens_TeamInfo::ApplicationsWithNumber(applications));
    // An open team without applications hides the button. If 3 applications are waiting, it stays
    // even when the team is open, so that they can still be answered.
    applicationsButton->Object().SetActive(applications > 0 || teamData->IsPrivate());
    applicationsRedDot->SetActive(applications > 0);
    SetupRecruitTimerFromDTO(teamData->WrappedDTO()->LastSharedTeamLink);
}

// endsIn is a point in server time, not a duration. A future time in a team with room disables the
// button and starts the countdown. A missing or past time enables the button and hides the
// countdown. A full team disables the button without a countdown, since waiting would not help.
void TeamInfoScreen::SetupRecruitTimerFromDTO(std::optional<std::int32_t> endsIn) {
    const bool hasCalled = endsIn && !ServerDateTime::TimeHasExpired(*endsIn) && !teamData->TeamIsFull();
    recruitButton->SetInteractable(!hasCalled && !teamData->TeamIsFull());
    // The countdown's callback redraws the whole screen, which leads back here and tests the time
    // again. That is how the button becomes usable without a new message from the server.
    if (hasCalled)
        recruitCoolDownTimer->StartupNewCountdown(ServerDateTime(*endsIn), Screens_TeamInfo::Avaliable,
                                                  {{0, {this, &TeamInfoScreen::FillScreenData}}});
    else
        recruitCoolDownTimer->ClearAndHide();
}

// Leaves out rankings in which the team has no points: a score of 0 is dropped, a score of 1 is
// shown.
void TeamInfoScreen::SetupAccolades() {
    std::vector<TeamStanding> standings;
    for (const auto& [type, place] : teamData->TeamRanksData())
        if (place.score >= 1) standings.push_back({type, place});
    accoladeGrid->Show(std::move(standings));
}

// Shows the best fighters of the team's leaders under the banner; in a small team, several for each member.
void TeamInfoScreen::LoadFighters() {
    constexpr std::size_t asked = 6; // some members have no visible fighters
    FriendsFightersRequest request;
    request.UserIds.Emplace();
    // Takes members in their sorted order until six ids are collected. A team of 10 sends the
    // first 6, a team of 3 sends all 3.
    for (const auto& member : teamData->GetSortedMembers())
        if (request.UserIds.size() < asked) request.UserIds.push_back(member->UserId());
    // The figures are only decoration, so a failed request is not reported to the player.
    Ask(Operations::FriendsFightersOp, request,
        {.answered = {this, &TeamInfoScreen::ShowFighters}, .failure = Failure::IsSilent});
}

// Orders the fighters in rounds, so that one strong manager does not fill all the places. If
// manager A has fighters of 90 and 80 and manager B one of 70, the first sort gives 90, 80, 70.
// Their turns are 0, 1 and 0, and the second sort gives 90, 70, 80.
void TeamInfoScreen::ShowFighters(const FriendsFightersResponse& response) {
    std::vector<Record<FighterSimpleDTO>> fighters(response.Fighters.begin(), response.Fighters.end());
    std::ranges::stable_sort(fighters, std::ranges::greater(), [](const auto& one) { return one->SumSkills; });
    std::map<std::int64_t, int> seen; // number of fighters for each manager
    // Keyed by the address of the fighter's data. The second sort looks turns up while it moves
    // the records, so it relies on those addresses staying the same.
    std::map<const FighterSimpleDTO*, int> turnOf;
    // A fighter's turn is the number of stronger fighters of the same manager before it, which is
    // right only because the list is already sorted by skill. Fighters without a user id are
    // counted together under 0.
    for (const auto& fighter : fighters)
        turnOf[&*fighter] = seen[fighter->UserId.value_or(0)]++;
    // The sort must be stable, because it keeps the order by skill within each turn.
    std::ranges::stable_sort(fighters, {}, [&](const auto& one) { return turnOf[&*one]; });
    // Figures without a fighter are hidden, and fighters beyond the last figure are not shown.
    for (std::size_t place = 0; place < figures.size(); ++place) {
        const bool isThere = place < fighters.size();
        figures[place]->Object().SetActive(isThere);
        if (isThere) figures[place]->Show(AppearanceData(fighters[place]->Id, *fighters[place]->Info));
    }
}

// Actions

void TeamInfoScreen::OnTeamChat() {
    // The channel is handed over through a saved preference and not as an argument, so it is
    // written before the chat opens.
    UserPlayerPrefs::SetString(Constant::PlayerPref::lastSeenChatChannel, teamData->ChatChannel());
    SocialBundlesHelper::OpenSocialBundles(Screens::Social_Chat);
}

// Leaves the chosen id at 0, so the list screen selects the first person. The opened screen shares
// this teamData object.
void TeamInfoScreen::OpenMembers(bool applications) {
    ScreensManager::Instance().Open(Screens::Teams_TeamMembersScreen, TeamList{teamData, applications});
}

// The row's id is passed on as the chosen user, so the list screen opens with that member
// selected.
void TeamInfoScreen::OpenMember(ui::ListRow& row) {
    ScreensManager::Instance().Open(Screens::Teams_TeamMembersScreen, TeamList{teamData, false, row.Id()});
}

void TeamInfoScreen::OnSearchTeams() {
    ScreensManager::Instance().OpenOrReturn(Screens::Teams_JoinTeam);
}

void TeamInfoScreen::OnLeaveTeam() {
    moreMenu->SetActive(false);
    const auto left = [this] {
        // The answer can arrive after the player has closed this screen. Without this test it
        // would then close whatever bundle is open at that moment.
        if (!IsOpen()) return;
        ScreensManager::Instance().CloseCurrentBundleScreens();
        ScreensManager::Instance().OpenOrReturn(Screens::Teams_JoinTeam);
    };
    TeamsController::Instance().LeaveTeam({this, left});
}

void TeamInfoScreen::OnChangeTeamInfo() {
    ScreensManager::Instance().Open(Screens::Teams_CreateTeamScreen, teamData);
}

// The local check comes first, and a non-empty text means that nothing is sent. After a join the
// returned team goes through ShowTeam, which redraws the buttons for the new level.
void TeamInfoScreen::OnJoinOrApply() {
    const std::string error = TeamsController::GetErrorOnJoin(*teamData);
    if (!error.empty()) return PopupSystem::Instance().ShowMessagePopup(error);
    TeamsController::Instance().JoinTeam(teamData->TeamId(), {this, &TeamInfoScreen::ShowTeam});
}

// The chat opens only after the controller reports success, and in the recruitment channel from
// the configuration, not in the team's own. The button is not disabled here: that follows from the
// team's cooldown event.
void TeamInfoScreen::OnShareTeamLink() {
    const auto sent = [] {
        UserPlayerPrefs::SetString(Constant::PlayerPref::lastSeenChatChannel,
                                   ConfigHelper::GetString(ConfigTypes::Recruitment_chat_channel));
        SocialBundlesHelper::OpenSocialBundles(Screens::Social_Chat);
    };
    TeamsController::Instance().ShareTeamLink({this, sent});
}

// The popup calls this delegate just before it leaves for the friends screen. The flag then makes
// ReturnTo open the popup again when the player comes back.
void TeamInfoScreen::OnInviteFriends() {
    const Delegate<> leaves{this, [this] { isInviting = true; }};
    PopupSystem::Instance().Show(Popups::TeamInviteFriendsPopup, leaves);
}

void TeamInfoScreen::OnTeamVsTeam() {
    ScreensManager::Instance().Open(Screens::TeamVsTeam_LandingScreen, teamData->TeamId());
}

void TeamInfoScreen::ToggleMore() {
    moreMenu->SetActive(!moreMenu->ActiveSelf());
}

}
