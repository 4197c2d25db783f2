/*
 * Lists what the members have contributed to one team event, highest first, with shared ranks.
 * Refresh empties the popup, asks the server, and then sums, sorts and ranks the answer before the
 * grid fills its rows. The sum goes to ShowRest, which shows the part of the team's score that the
 * listed members don't account for.
 */
#include "client/social/challenge/views/TeamContribuationPopup.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/social/profiles/Screens.h"
#include "client/widgets/AvatarDisplay.h"
#include "shared/messages/Operations.h"
#include "texts/Popups.h"
#include "texts/Teams.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TeamContribuationElement, ui::ListRow) {
    FIELDS(rank, managerName, gymName, worldLabel, pointsLabel, role, teamMemberAvatar, background);
    HANDLERS(OnInfoPressed);
}
DESCRIBE(TeamContribuationPopup, PopupPanel) {
    FIELDS(eventNameLabel, noParticipantsLabel, rest, restName, restPoints, grid);
}

void TeamContribuationElement::Fill(const TeamMemberEventContribution& line) {
    const TeamMemberEventContributionDTO& member = *line.Data;
    const bool isOfficer =
        member.MemberLevel == TeamMembershipLevel::Leader || member.MemberLevel == TeamMembershipLevel::Veteran;
    // The player's own row gets a background, and its texts change colour below to match.
    const bool isSelf = member.UserId == UserController::CurrentOrLastUserID();
    rank->SetText(Screens_Popup_TeamContribution::Rank(line.Rank));
    managerName->SetText(ui::Markup::Escape(Util::UppercaseFirst(member.ManagerName)));
    gymName->SetText(ui::Markup::Escape(Util::UppercaseFirst(member.GymName)));
    worldLabel->SetText(ui::Markup::Escape(member.WorldName));
    pointsLabel->SetText(GlobalizationServiceFormatter::NumberToString(member.Points));
    // Only leaders and veterans have an icon; for others the sprite is hidden and keeps its old
    // name.
    role->Object().SetActive(isOfficer);
    if (isOfficer)
        role->SetSpriteName(member.MemberLevel == TeamMembershipLevel::Leader ? "LeaderIcon" : "VeteranIcon");
    teamMemberAvatar->SetTexture(member.AvatarId);
    background->SetActive(isSelf);
    // On the player's own row one ink replaces the usual ones, so that the texts stand out from
    // the highlighted background.
    const auto ink = [&](const char* usual) { return ui::Ink::Named(isSelf ? "onAccent" : usual); };
    rank->SetColor(ink("secondary"));
    managerName->SetColor(ink("text"));
    gymName->SetColor(ink("secondary"));
    worldLabel->SetColor(ink("secondary"));
    pointsLabel->SetColor(ink("text"));
}

void TeamContribuationElement::OnInfoPressed() {
    // The row's id is the member's user id, as supplied by IdOf.
    PopupSystem::Instance().Show(Popups::ManagerProfile, Id());
}

void TeamContribuationPopup::Refresh() {
    eventNameLabel->SetText(Subject()->gameEventStorageData().Name());
    // Emptied before the request, so that the lines of an earlier event aren't visible while the
    // answer is awaited.
    noParticipantsLabel->Object().SetActive(false);
    rest->SetActive(false);
    grid->Clear();
    const auto answered = [this](const GetGameEventTeamContributionsResponse& response) {
        std::vector<TeamMemberEventContribution> lines;
        double ofMembers = 0;
        for (const auto& member : response.Contributions) {
            lines.push_back({.Data = member});
            ofMembers += member->Points;
        }
        ShowRest(ofMembers);
        // Stable, so members with equal points keep the order of the server's answer.
        std::ranges::stable_sort(lines, std::ranges::greater(), [](const auto& line) { return line.Data->Points; });
        // The rank rises by one when the points differ from the line above, so no rank is skipped:
        // points 90, 70, 70, 40 give ranks 1, 2, 2, 3. This relies on the sorting above.
        for (std::size_t i = 0; i < lines.size(); ++i)
            lines[i].Rank =
                i == 0 ? 1 : lines[i - 1].Rank + (lines[i].Data->Points != lines[i - 1].Data->Points ? 1 : 0);
        noParticipantsLabel->Object().SetActive(lines.empty());
        grid->Show(std::move(lines));
    };
    Ask(Operations::GetGameEventTeamContributionsOp, {.InstanceId = Subject()->InstanceID()},
        {.answered = {this, answered}, .during = PopupSystem::Instance().CoverWithLoading()});
}

// Former members have left their points to the team. In the team season it also has points from its division, and from
// days without an opponent.
void TeamContribuationPopup::ShowRest(double ofMembers) {
    // With a score of 500 and 460 from the members, 40 is shown. A remainder below 1, such as 0.4,
    // or a negative one hides the line.
    const double others = Subject()->Score() - ofMembers;
    rest->SetActive(others >= 1);
    restName->SetText(Subject()->EventType() == GameEventType::TeamVsTeam
                          ? Screens_Popup_TeamContribution::StartAndOthers
                          : Screens_Popup_TeamContribution::Others);
    restPoints->SetText(GlobalizationServiceFormatter::NumberToString(others));
}

}
