/*
 * Declares a list of players around one private tournament, in which friends, teammates and open
 * invitations take turns in a single list view. The screen holds the loaded people in vectors of
 * records, turns those of the current tab into PossibleGuest values and hands them to rows that
 * draw them. The chosen tab and sort order are kept by the screen, next to the pointer to the
 * tournament.
 */
#pragma once

#include "base/ui/DropDownGrid.h"
#include "base/ui/ListRow.h"
#include "base/ui/Page.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/views/VekScreen.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Teams.h"

namespace tolvex {

class AvatarDisplay;
class NameWithTeamTag;
class OnlineStatusDisplay;
class SingleCurrencyDisplay;
class TabElement;
class TabsPanel;
namespace ui {
class Label;
class ListView;
class Sprite;
}

struct PossibleGuest {
    Record<FriendRelationDTO> person;
    // Test the value and not just its presence: an optional that holds false still converts to
    // true in a condition.
    std::optional<bool> isInvited{}; // nullopt in the list of open invitations, where the row only opens the profile
};

// A player who can be invited, or was invited.
class PrivateTournamentInviteElement : public ui::RowOf<PossibleGuest> {
public:
    DESCRIBED(PrivateTournamentInviteElement)

protected:
    void Fill(const PossibleGuest& guest) override;
    // The user ID identifies the row. The record is dereferenced unchecked, so a guest without a
    // person must not reach the list.
    std::int64_t IdOf(const PossibleGuest& guest) const override { return guest.person->UserId; }

private:
    Ref<ui::Label> managerName;
    Ref<NameWithTeamTag> teamName;
    Ref<AvatarDisplay> portrait;
    Ref<ui::Sprite> flagSprite;
    Ref<SingleCurrencyDisplay> managerTrophies;
    Ref<OnlineStatusDisplay> onlineStatus;
    Ref<SceneObject> invite;
    Ref<SceneObject> alreadyInvited;
};

// Lets the host invite friends and team members, and shows open invitations.
class PrivateTournamentInviteScreen : public VekScreen {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    void OnInviteAllClicked();
    void OnSearchToInviteClicked();
    void OnShareDeepLink();

    DESCRIBED(PrivateTournamentInviteScreen)

private:
    MEMBER_ENUMERATION(InviteScreenTab, std::int32_t, Friends = 0, Teammates = 1, PendingInvites = 2);
    MEMBER_ENUMERATION(FriendsItemSortOrder, std::int32_t, LastOnline = 0, PlayerName = 1, Country = 2,
                       ManagerScore = 3);
    using People = std::vector<Record<FriendRelationDTO>>;

    void LoadFriends(ui::Page page);
    void LoadTeam(ui::Page page);
    void HandleFriends(const FriendsResponse& response);
    void HandleTeam(const GetTeamResponse& response);
    void HandleChanged(std::int64_t tournament);
    void HandleDeleted(std::int64_t tournament);

    void SetTab(TabElement& tab);
    void SortingChosen(const ui::DropDownItemData& value, bool byPlayer);
    bool Knows(InviteScreenTab tab) const;
    void ShowPeople();
    std::vector<PossibleGuest> PeopleOn(InviteScreenTab tab) const;
    // Takes its own copy and is const, so a new order affects the rows but not the loaded vectors.
    std::vector<PossibleGuest> Sorted(std::vector<PossibleGuest> those) const;
    Record<FriendRelationDTO> Find(std::int64_t userId) const;
    bool HasInvited(std::int64_t userId) const; // or has joined already
    std::vector<std::int64_t> NotInvitedTeammates() const;

    void Pressed(ui::ListRow& row);
    void OnInvite(std::int64_t userId, const std::string& managerName);
    // The list of remaining user IDs belongs to this call, but the cover comes by reference: a
    // callback that runs later needs its own copy of it.
    void InviteNext(std::vector<std::int64_t> left, bool hasInvited, const PopupSystem::LoadingCover& cover);
    void FetchTournament();

    PrivateTournamentPointer myTournament;
    People loadedFriends, loadedTeammates;
    People loadedRequests; // friend requests in both directions
    // The vectors above start empty, so their size alone can't tell "not loaded yet" from "has
    // nobody".
    bool knowsFriends = false, knowsTeam = false;
    InviteScreenTab currentTab = InviteScreenTab::Friends;
    FriendsItemSortOrder currentSorting = FriendsItemSortOrder::LastOnline;

    Ref<ui::Label> joinedCount, inviteFriendsLabel, noFriends;
    Ref<TabsPanel> tabsPanel;
    Ref<ui::DropDownGrid> sortDropDownGrid;
    Ref<ui::ListView> people;
    Ref<SceneObject> inviteTabControls, inviteAllButton;
};

}
