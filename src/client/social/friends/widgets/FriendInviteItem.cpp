/*
 * Extends the friend row with an invite button that is disabled, with the reason shown, for team
 * members and users already invited. Fill stores the membership first, because
 * ToggleAlreadyInvitedSection reads it.
 */
#include "client/social/friends/widgets/FriendInviteItem.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/player/TeamData.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FriendInviteItem, FriendItem) {
    FIELDS(alreadyInvitedSection, disabledText, button);
}

void FriendInviteItem::Fill(const FriendRelationDTO& relation) {
    FriendItem::Fill(relation);
    const auto& team = UserController::UserTeam().UserTeamData();
    // Without a team nobody counts as a member.
    alreadyMember = team && team->IsTeamMember(relation.UserId);
    ToggleAlreadyInvitedSection(relation.Info && relation.Info->IsAlreadyInvited);
}

// Membership outranks the invitation: for a member, even false keeps the button disabled and shows
// AlreadyMember.
void FriendInviteItem::ToggleAlreadyInvitedSection(bool invited) {
    disabledText->SetText(alreadyMember ? Screens_TeamInfo_FriendInviteItem::AlreadyMember
                                        : Screens_TeamInfo_FriendInviteItem::AlreadyInvited);
    alreadyInvitedSection->SetActive(alreadyMember || invited);
    button->SetInteractable(!alreadyMember && !invited);
}

}
