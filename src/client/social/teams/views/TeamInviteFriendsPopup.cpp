/*
 * Lists the player's friends and sends a team invitation when one is pressed. Refresh starts the
 * grid, Load requests the list, and ShowFriends stores the sorted result in friends, where
 * FriendClicked later looks up the pressed row.
 */
#include "client/social/teams/views/TeamInviteFriendsPopup.h"

#include "base/ui/ListView.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserSocials.h"
#include "client/social/SocialBundlesHelper.h"
#include "client/social/friends/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/startup/DeepLinkShare.h"
#include "shared/messages/Operations.h"

#include <algorithm>
#include <tuple>

namespace tolvex {

DESCRIBE(TeamInviteFriendsPopup, PopupPanel) {
    FIELDS(grid);
    HANDLERS(OnManageFriend, OnShareInviteLink);
}

void TeamInviteFriendsPopup::Refresh() {
    // Refresh can run more than once. Without clearing the handlers first, one press would send
    // several invitations.
    grid->OnPressed.Clear();
    grid->OnPressed += {this, &TeamInviteFriendsPopup::FriendClicked};
    grid->Clear();
    grid->Show({this, &TeamInviteFriendsPopup::Load});
}

// The loaded list replaces the loading page.
void TeamInviteFriendsPopup::Load(ui::Page page) {
    Ask(Operations::FriendsOp, {.UserId = UserController::CurrentOrLastUserID()},
        {.answered = {this, &TeamInviteFriendsPopup::ShowFriends},
         .during = std::make_shared<ui::Page>(std::move(page))});
}

void TeamInviteFriendsPopup::ShowFriends(const FriendsResponse& response) {
    friends = FriendsAmong(response.List);
    // Sorts by team id and then by the negated time last seen, so the most recent comes first:
    // times of 100 and 200 become -100 and -200, which puts 200 ahead.
    std::ranges::stable_sort(friends, {}, [](const auto& relation) {
        return std::tuple(relation->Info->TeamId, -relation->Info->LastSeen);
    });
    grid->Show(friends);
}

void TeamInviteFriendsPopup::FriendClicked(ui::ListRow& row) {
    const auto asked = std::ranges::find(friends, row.Id(), [](const auto& relation) { return relation->UserId; });
    // Captures the record and not the iterator, because friends may be replaced before the answer
    // arrives.
    const auto sent = [this, relation = *asked] {
        relation->Info->IsAlreadyInvited = true;
        grid->Refresh();
    };
    TeamsController::Instance().InviteFriendToTeam(row.Id(), {this, sent});
}

void TeamInviteFriendsPopup::OnManageFriend() {
    // Tells the opener that the player is leaving for the friends screen, so that it can show the
    // popup again later.
    Subject()();
    Hide();
    SocialBundlesHelper::OpenSocialBundles(Screens::Social_Friends);
}

void TeamInviteFriendsPopup::OnShareInviteLink() {
    // Does nothing for a player without a team.
    if (const auto team = UserController::UserTeam().TeamID()) DeepLinkShare::ShareTeamInvite(*team);
}

}
