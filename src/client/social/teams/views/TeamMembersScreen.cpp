/*
 * Shows the members or the applicants of one team and, for the selected person, details and the
 * actions open to the player. selectedMemberID ties the parts together: the list sets it,
 * ShowMember draws it and the button handlers act on it. The handlers do not change the display
 * themselves. They send a request through the controller, and the team's update event then runs
 * ShowList, which corrects the selection and calls ShowMember.
 */
#include "client/social/teams/views/TeamMembersScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/social/profiles/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/OnlineStatusDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TeamBadge.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Popups.h"
#include "texts/Teams.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using Level = TeamMembershipLevel;

DESCRIBE(TeamMembersScreen, VekScreen) {
    FIELDS(membersGrid, noContentLabel, teamBadge, memberSection, avatar, managerNameLabel, gymNameLabel, levelLabel,
           onlineStatus, points, officerButtons, applicantButtons, promote, remove);
    HANDLERS(OnRemoveMember, OnChangeMembershipLevel, OnAcceptMemberRequest, OnDeclineMemberRequest,
             OnShowMemberProfile);
}

void TeamMembersScreen::Init() {
    VekScreen::Init();
    // An id of 0 means that nobody was chosen, and ShowList then picks the first person.
    selectedMemberID = Subject().chosen;
    membersGrid->OnPressed += {this, &TeamMembersScreen::MemberClicked};
    // Subscribed here and not in RefreshScreen, which can run repeatedly and would subscribe again
    // each time.
    Subject().team->OnUpdated += {this, &TeamMembersScreen::RefreshUIFromUpdatedTeamData};
}

void TeamMembersScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Subject().areApplicants ? Screens_TeamMemberList::ApplicationsTitle
                                                  : Screens_TeamMemberList::MembersTitle);
    ShowList();
}

void TeamMembersScreen::ShowList() {
    const auto [team, areApplicants, chosen] = Subject();
    teamBadge->Init(team->WrappedDTO()->BadgeIcon, team->WrappedDTO()->BadgeBackground, -1);
    auto people = areApplicants ? team->GetSortedTeamApplicants() : team->GetSortedMembers();
    noContentLabel->SetActive(people.empty());
    // After a decision about one applicant, the next one is selected.
    const auto isListed = [&](const auto& one) { return one->UserId() == selectedMemberID; };
    // Keeps the selection while that person is listed, otherwise takes the first, or 0 for an
    // empty list. With applicants 7 and 9 and 7 selected, accepting 7 leaves 9 in the list, and 9
    // becomes selected. This must happen before people is moved into the grid.
    if (std::ranges::none_of(people, isListed)) selectedMemberID = people.empty() ? 0 : people.front()->UserId();
    membersGrid->Show(std::move(people));
    // Comes after the grid has its new rows, because it marks the selected one among them.
    ShowMember();
}

void TeamMembersScreen::MemberClicked(ui::ListRow& row) {
    selectedMemberID = row.Id();
    ShowMember();
}

// Draws the selected person, member or applicant. An id that the team does not know, such as 0 for
// an empty list, hides the details and returns before anything is read from the record.
void TeamMembersScreen::ShowMember() {
    const TeamData& team = *Subject().team;
    const auto member = team.GetTeamMember(selectedMemberID);
    membersGrid->Choose(selectedMemberID);
    memberSection->SetActive(member != nullptr);
    avatar->Object().SetActive(member != nullptr);
    if (!member) return;

    const TeamMemberDTO& record = *member->WrappedDTO();
    const TeamMembershipLevel level = member->MemberLevel();
    avatar->SetTexture(member->AvatarID(), false);
    managerNameLabel->SetText(ui::Markup::Escape(record.ManagerName));
    gymNameLabel->SetText(ui::Markup::Escape(record.GymName));
    // Any level other than these three is labelled as an applicant.
    levelLabel->SetText(level == Level::Leader    ? Screens_TeamMemberList::Leader
                        : level == Level::Veteran ? Screens_TeamMemberList::Veteran
                        : level == Level::Member  ? Screens_TeamMemberList::Member
                                                  : Screens_TeamMemberList::Applicant);
    points->Init(CurrencyData(CurrencyType::Trophies, record.ManagerPoints));
    if (level == Level::Pending)
        onlineStatus->HideOnlineStatus();
    else
        onlineStatus->ShowOnlineStatus(record.OnlineSinceDate);

    // The level is asked for without naming a team, so it says nothing about the team on show. The
    // test with IsUserTeam closes that gap: the leader of one team who looks at another gets no
    // officer buttons.
    const TeamMembershipLevel own = TeamsController::GetMembershipLevel(UserController::CurrentOrLastUserID());
    const bool isOfficer =
        UserController::UserTeam().IsUserTeam(team.TeamId()) && (own == Level::Leader || own == Level::Veteran);
    // The two groups exclude each other: an applicant is accepted or declined, a member is
    // promoted or removed.
    officerButtons->SetActive(isOfficer && level != Level::Pending);
    applicantButtons->SetActive(isOfficer && level == Level::Pending);
    SetButtonText(*promote, level == Level::Member    ? Screens_TeamInfo::PromoteVeteran
                            : level == Level::Veteran ? Screens_TeamInfo::PromoteLeader
                                                      : Screens_TeamInfo::Promote);
    // For a veteran the same button demotes instead of removing, as in OnRemoveMember. Its text
    // and its colour below follow that.
    SetButtonText(*remove, level == Level::Veteran ? Screens_TeamInfo::Demote : Screens_TeamInfo::Remove);
    // The button's group may just have been hidden above, so inactive objects are included in the
    // search. Otherwise the label might not be found, and the result is used at once.
    remove->Object()
        .GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetColor(ui::Ink::Named(level == Level::Veteran ? "text" : "bad"));
    // Only the leader promotes, and the leader's own row offers no promotion.
    promote->SetInteractable(own == Level::Leader && level != Level::Leader);
    // The leader can act on everyone except the leader, a veteran only on plain members. One
    // veteran therefore cannot demote another.
    remove->SetInteractable((own == Level::Leader && level != Level::Leader) ||
                            (own == Level::Veteran && level == Level::Member));
}

// A veteran is demoted to member after a confirmation. Anyone else goes straight to the controller
// for removal, with no question asked here.
void TeamMembersScreen::OnRemoveMember() {
    // Copied because the selection can change while the confirmation is open, for example when an
    // update arrives.
    const std::int64_t member = selectedMemberID;
    auto& teams = TeamsController::Instance();
    if (TeamsController::GetMembershipLevel(member) != Level::Veteran) return teams.RemoveMemberFromTeam(member);
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_TeamInfo::DemoteMember,
        {this, [member] { TeamsController::Instance().ChangeMembershipLevel(member, Level::Member); }}, {},
        {.yesNo = true});
}

// Works out the next level once and uses it for the check, the question and the request, so the
// player confirms exactly what is sent.
void TeamMembersScreen::OnChangeMembershipLevel() {
    const std::int64_t member = selectedMemberID;
    const TeamMembershipLevel next = TeamsController::NextMembershipLevelPromotion(member);
    // The limit is checked before the question, so the player is not asked to confirm a promotion
    // that cannot happen.
    if (!TeamsController::CheckIfMemberCanBePromoted(next))
        return PopupSystem::Instance().ShowMessagePopup(Screens_TeamInfo::MaxNoVeteransReached(
            GlobalizationServiceFormatter::NumberToString(ConfigHelper::Get(ConfigTypes::max_team_veterans))));
    // Passing on the leadership has its own question with the member's name, taken from the label
    // that ShowMember filled.
    PopupSystem::Instance().ShowConfirmationPopup(
        next == Level::Leader ? Screens_TeamInfo::PromoteMember(managerNameLabel->Text())
                              : Screens_TeamInfo::PromoteVeteranMessage,
        {this, [member, next] { TeamsController::Instance().ChangeMembershipLevel(member, next); }}, {},
        {.yesNo = true});
}

// Only accepting needs a free place. Declining works in a full team too.
void TeamMembersScreen::RespondToPendingRequest(bool accept) {
    if (accept && Subject().team->TeamIsFull())
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CantAcceptTeamRequest);
    TeamsController::Instance().RespondToNonMemberRequest(selectedMemberID, accept);
}

void TeamMembersScreen::OnShowMemberProfile() {
    PopupSystem::Instance().Show(Popups::ManagerProfile, selectedMemberID);
}

}
