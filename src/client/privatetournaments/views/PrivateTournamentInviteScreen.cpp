/*
 * Lets the host invite friends, teammates and players found by a search, and lists the pending
 * invitations. The responses fill lists of loaded people; PeopleOn combines these with the joined
 * and invited ids of the tournament, and ShowPeople draws the result. A sent invitation isn't
 * recorded locally: the tournament is fetched again, and its update event leads through
 * HandleChanged to a redraw. The shared myTournament is null once the tournament is gone, so
 * actions and late answers test it first.
 */
#include "client/privatetournaments/views/PrivateTournamentInviteScreen.h"

#include "base/core/Culture.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserSocials.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/social/friends/FriendSearchFor.h"
#include "client/social/friends/Screens.h"
#include "client/social/profiles/Screens.h"
#include "client/startup/DeepLinkShare.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/OnlineStatusDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TabsPanel.h"
#include "client/widgets/TeamTag.h"
#include "shared/messages/Operations.h"
#include "texts/Popups.h"
#include "texts/Social.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(PrivateTournamentInviteElement, ui::ListRow) {
    FIELDS(managerName, teamName, portrait, flagSprite, managerTrophies, onlineStatus, invite, alreadyInvited);
}
DESCRIBE(PrivateTournamentInviteScreen, VekScreen) {
    FIELDS(joinedCount, inviteFriendsLabel, noFriends, tabsPanel, sortDropDownGrid, people, inviteTabControls,
           inviteAllButton);
    HANDLERS(OnInviteAllClicked, OnSearchToInviteClicked, OnShareDeepLink);
}

namespace {

PrivateTournamentsController& Controller() {
    return PrivateTournamentsController::Instance();
}

// The text offered for a failed invitation depends on the local counts: with 16 of 16 places taken
// it says that the tournament is full, with 15 of 16 that the player hasn't unlocked private
// tournaments.
void TellFailure(std::int16_t code) {
    const auto own = Controller().UserPrivateTournaments.GetMyOwnTournament();
    const bool isFull =
        own && PrivateTournamentsController::IsTournamentFull(own->JoinedCount(), own->MaxFightersCount());
    PopupSystem::Instance().ShowMessagePopup(OperationErrorHandler::GetErrorMessage(
        code, CustomErrorCode::InviteToPrivateTournamentFailed,
        isFull ? Screens_Popup::PrivateTournamentIsFull : Screens_Popup::UserHasNotUnlockedPrivateTournament));
}

// For an unknown player: shows only their id, without a flag or a last visit.
Record<FriendRelationDTO> Stranger(std::int64_t userId) {
    auto info = std::make_shared<FriendDTO>();
    info->ManagerName = Screens_PrivateTournamentInviteScreen::PendingInviteUnknownPlayer(std::to_string(userId));
    info->Country = -1;
    return std::make_shared<FriendRelationDTO>(FriendRelationDTO{.Info = info, .UserId = userId});
}

// Gives a team member the form of a friend, so that rows, sorting and Find can treat both alike.
Record<FriendRelationDTO> Teammate(const TeamMemberDTO& member, const TeamDTO& team) {
    auto info = std::make_shared<FriendDTO>();
    info->ManagerName = member.ManagerName;
    info->GymName = member.GymName;
    info->SelectedAvatarId = member.AvatarId;
    info->ManagerScore = member.ManagerPoints;
    info->LastSeen = member.OnlineSinceDate;
    info->TeamId = team.TeamId;
    info->TeamName = team.Name;
    info->TeamTag = team.Tag;
    info->Country = 0; // team data doesn't contain the country
    return std::make_shared<FriendRelationDTO>(
        FriendRelationDTO{.Info = info, .Status = FriendStatusType::Accepted, .UserId = member.UserId});
}

}

// Rows

void PrivateTournamentInviteElement::Fill(const PossibleGuest& guest) {
    const FriendDTO& info = *guest.person->Info;
    // An ignored player's row hides the team and the online status but keeps the name, the picture
    // and the trophies.
    const bool isKnown = !info.IsIgnoredUser();
    managerName->SetText(ui::Markup::Escape(Util::UppercaseFirst(info.ManagerName)));
    teamName->Object().SetActive(isKnown && info.TeamId != 0);
    teamName->Init(Util::UppercaseFirst(info.TeamName), info.TeamId, info.TeamTag);
    portrait->SetTexture(info.SelectedAvatarId);
    // Both values for a missing country, -1 for strangers and 0 for teammates, fail this test.
    flagSprite->Object().SetActive(info.Country > 0);
    if (info.Country > 0) flagSprite->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(info.Country)));
    managerTrophies->Init(CurrencyData(CurrencyType::Trophies, info.ManagerScore));
    // A last visit of 0 means hidden or unknown. HandleFriends sets it for players who are not
    // friends yet.
    if (isKnown && info.LastSeen != 0)
        onlineStatus->ShowOnlineStatus(info.LastSeen);
    else
        onlineStatus->HideOnlineStatus();
    // isInvited has three states. On the list of pending invitations it has no value, so both
    // comparisons are false and neither the mark nor the button appears.
    alreadyInvited->SetActive(guest.isInvited == true);
    invite->SetActive(guest.isInvited == false);
}

// Loading

void PrivateTournamentInviteScreen::Open() {
    VekScreen::Open();
    people->OnPressed += {this, &PrivateTournamentInviteScreen::Pressed};
    // The key is the number of the sort order as text; SortingChosen converts it back.
    const auto add = [](FriendsItemSortOrder order, const std::string& text) {
        return ui::DropDownItemData{std::to_string(static_cast<int>(order)), text};
    };
    sortDropDownGrid->Init({add(FriendsItemSortOrder::LastOnline, Screens_Friends::SortByLastSeen),
                            add(FriendsItemSortOrder::PlayerName, Screens_Friends::SortByManager),
                            add(FriendsItemSortOrder::Country, Screens_Friends::SortByCountry),
                            add(FriendsItemSortOrder::ManagerScore, Screens_Friends::SortByManagerScore)},
                           {this, &PrivateTournamentInviteScreen::SortingChosen});
}

void PrivateTournamentInviteScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle("");
    // Drops earlier subscriptions, so that repeated refreshes don't add a second one.
    Hidden();
    Controller().UserPrivateTournaments.OnPrivateTournamentsUpdated +=
        {this, &PrivateTournamentInviteScreen::HandleChanged};
    Controller().OnPrivateTournamentDeleted += {this, &PrivateTournamentInviteScreen::HandleDeleted};
    // Read again on each refresh, because the tournament can change or disappear while the screen
    // is hidden and not subscribed.
    myTournament = Controller().UserPrivateTournaments.GetMyOwnTournament();
    if (!myTournament) return Controller().LeaveDeletedTournament();
    // Draws what is already known before the requests below are answered. Tabs that are still
    // loading show "…" as their count.
    ShowPeople();
    const ui::Page unlisted(0, 0, {}); // loads the data without showing it, because another list is open
    if (currentTab == InviteScreenTab::Friends)
        people->Show({this, &PrivateTournamentInviteScreen::LoadFriends});
    else
        LoadFriends(unlisted);
    // Loads in the background even if the team tab is open: HandleTeam redraws the current tab and
    // the counts when the answer arrives.
    LoadTeam(unlisted);
}

void PrivateTournamentInviteScreen::Hidden() {
    Controller().UserPrivateTournaments.OnPrivateTournamentsUpdated -=
        {this, &PrivateTournamentInviteScreen::HandleChanged};
    Controller().OnPrivateTournamentDeleted -= {this, &PrivateTournamentInviteScreen::HandleDeleted};
}

// The list shows a loading state, and offers a retry if the request fails.
void PrivateTournamentInviteScreen::LoadFriends(ui::Page page) {
    // The page moves into the request, because it has to outlive this call.
    Ask(Operations::FriendsOp, {},
        {.answered = {this, &PrivateTournamentInviteScreen::HandleFriends},
         .during = std::make_shared<ui::Page>(std::move(page))});
}

void PrivateTournamentInviteScreen::LoadTeam(ui::Page page) {
    // A missing id and an id of 0 both mean that there is no team, and nothing is requested.
    // Failures are silent because RefreshScreen calls this for players who may not have the team
    // tab open.
    if (const auto team = UserController::UserTeam().TeamID(); team.value_or(0) != 0)
        Ask(Operations::GetTeamOp, {.TeamId = *team},
            {.answered = {this, &PrivateTournamentInviteScreen::HandleTeam},
             .failure = Failure::IsSilent,
             .during = std::make_shared<ui::Page>(std::move(page))});
}

void PrivateTournamentInviteScreen::HandleFriends(const FriendsResponse& response) {
    knowsFriends = true;
    // Accepted friends form the list on the tab. The other relations are kept below just so that
    // Find can name them among the pending invitations.
    loadedFriends = FriendsAmong(response.List);
    loadedRequests.clear();
    // The last visit is hidden for players who are not friends yet.
    for (const auto& one : response.List) {
        // Entries without details are left out, because the rows and the sorting read the details
        // without a check.
        if (one->Status == FriendStatusType::Accepted || !one->Info) continue;
        // Works on a copy: clearing the last visit in place would change the record that the
        // response shares.
        auto info = std::make_shared<FriendDTO>(*one->Info);
        info->LastSeen = 0;
        loadedRequests.push_back(std::make_shared<FriendRelationDTO>(
            FriendRelationDTO{.Info = info, .Status = one->Status, .UserId = one->UserId}));
    }
    ShowPeople();
}

void PrivateTournamentInviteScreen::HandleTeam(const GetTeamResponse& response) {
    knowsTeam = true;
    loadedTeammates.clear();
    // Pending members don't belong to the team yet, and the player can't invite themselves.
    for (const auto& member : response.TeamDto->Members)
        if (member->MemberLevel != TeamMembershipLevel::Pending &&
            member->UserId != UserController::CurrentOrLastUserID())
            loadedTeammates.push_back(Teammate(*member, *response.TeamDto));
    ShowPeople();
}

void PrivateTournamentInviteScreen::HandleChanged(std::int64_t tournament) {
    if (!myTournament || tournament != myTournament->Id()) return;
    // May be null from now on; ShowPeople then leaves the display as it is.
    myTournament = Controller().UserPrivateTournaments.GetMyOwnTournament();
    ShowPeople();
}

void PrivateTournamentInviteScreen::HandleDeleted(std::int64_t tournament) {
    if (!myTournament || tournament != myTournament->Id()) return;
    // Cleared before leaving, so that late answers and a running series of invitations stop at
    // their null checks.
    myTournament = nullptr;
    Controller().LeaveDeletedTournament();
}

// The first match wins, and friends come first because their records can hold a country, which
// team data lacks. The result is never null: an id found in none of the lists gives a stranger.
Record<FriendRelationDTO> PrivateTournamentInviteScreen::Find(std::int64_t userId) const {
    for (const People* those : {&loadedFriends, &loadedTeammates, &loadedRequests})
        for (const auto& one : *those)
            if (one->UserId == userId) return one;
    return Stranger(userId);
}

// Someone who has joined counts as invited, so their row offers no button. Callers must make sure
// that myTournament isn't null.
bool PrivateTournamentInviteScreen::HasInvited(std::int64_t userId) const {
    return myTournament->IsThisUserJoined(userId) ||
           std::ranges::count(myTournament->Data().InvitedUserIds, userId) > 0;
}

// The list of friends shows whether they were invited; the team list leaves out members who have joined.
std::vector<PossibleGuest> PrivateTournamentInviteScreen::PeopleOn(InviteScreenTab tab) const {
    if (!myTournament) return {};
    std::vector<PossibleGuest> shown;
    if (tab == InviteScreenTab::PendingInvites) {
        // The invited ids can still contain players who have joined. With 5, 7 and 9 invited and 7
        // joined, the list shows 5 and 9. These entries get no isInvited value and keep the order
        // of the ids.
        for (const std::int64_t id : myTournament->Data().InvitedUserIds)
            if (!myTournament->IsThisUserJoined(id) && id != myTournament->Data().UserId) shown.push_back({Find(id)});
        return shown;
    }
    for (const auto& one : tab == InviteScreenTab::Friends ? loadedFriends : loadedTeammates) {
        if (tab == InviteScreenTab::Teammates && myTournament->IsThisUserJoined(one->UserId)) continue;
        shown.push_back({one, HasInvited(one->UserId)});
    }
    return Sorted(std::move(shown));
}

// Sorts its own copy, so the loaded lists keep their order. The sorting is stable: people with
// equal keys stay in the order in which they were loaded.
std::vector<PossibleGuest> PrivateTournamentInviteScreen::Sorted(std::vector<PossibleGuest> those) const {
    // Sorts upwards, so numeric keys are negated to put the largest first: scores of 400 and 900
    // become -400 and -900, and 900 leads. In the same way, the latest visit comes first and an
    // unknown one, 0, last.
    const auto sort = [&](const auto& key) { std::ranges::stable_sort(those, std::less(), key); };
    // Compares by the rules of the current culture, since a plain comparison of bytes would
    // misplace accented letters.
    const auto sortByText = [&](const auto& key) {
        std::ranges::stable_sort(
            those, [](const auto& a, const auto& b) { return Culture::Current().Compare(a, b) < 0; }, key);
    };
    const auto nameOf = [](const PossibleGuest& one) { return one.person->Info->ManagerName; };
    switch (currentSorting) {
    case FriendsItemSortOrder::LastOnline:
        sort([](const PossibleGuest& one) { return -one.person->Info->LastSeen; });
        break;
    case FriendsItemSortOrder::PlayerName:
        sortByText(nameOf);
        break;
    case FriendsItemSortOrder::Country:
        // People without a known country are placed by their name among the country names.
        // Teammates from the team data have none, so that list ends up sorted by name.
        sortByText([&](const PossibleGuest& one) {
            return one.person->Info->Country > 0 ? one.person->Info->CountryName() : nameOf(one);
        });
        break;
    case FriendsItemSortOrder::ManagerScore:
        sort([](const PossibleGuest& one) { return -one.person->Info->ManagerScore; });
        break;
    }
    return those;
}

// Display

// Whether the people on the tab have been loaded. Invitations are loaded with the tournament.
bool PrivateTournamentInviteScreen::Knows(InviteScreenTab tab) const {
    if (tab == InviteScreenTab::Friends) return knowsFriends;
    // Without a team there is nothing to load. The tab counts as known, so it shows a count of 0
    // and its explanation instead of waiting forever.
    return tab == InviteScreenTab::PendingInvites || knowsTeam || !UserController::UserTeam().IsOnTeam();
}

void PrivateTournamentInviteScreen::ShowPeople() {
    if (!myTournament) return;
    using namespace Screens_PrivateTournamentInviteScreen;
    using enum InviteScreenTab;
    const auto count = [this](InviteScreenTab tab) {
        return Knows(tab) ? GlobalizationServiceFormatter::NumberToString(std::ssize(PeopleOn(tab))) : "…";
    };
    // Must keep the order of InviteScreenTab, because SetTab casts the id of a tab to that type.
    const std::vector<std::string> titles{TabFriends(count(Friends)), TabTeammates(count(Teammates)),
                                          TabPendingInvites(count(PendingInvites))};
    // Later calls change just the titles, so an update from the server doesn't reset the chosen
    // tab.
    if (tabsPanel->IsInited())
        tabsPanel->UpdateTitles(titles);
    else
        tabsPanel->InitWithTitles(titles, {this, &PrivateTournamentInviteScreen::SetTab}, 0);

    const bool isOnTeam = UserController::UserTeam().IsOnTeam();
    const auto [title, whenEmpty] = [&]() -> std::pair<std::string, std::string> {
        if (currentTab == Friends) return {InviteFriends, NoFriendsFound};
        if (currentTab == PendingInvites) return {InvitePendingInvites, NoPendingInvites};
        return {InviteTeammates, isOnTeam ? NoTeammatesToInvite.Text() : NotOnTeamForTeammateInvites.Text()};
    }();
    joinedCount->SetText(JoinedCount(myTournament->JoinedCount(), myTournament->MaxFightersCount()));
    inviteFriendsLabel->SetText(title);
    noFriends->SetText(whenEmpty);
    inviteTabControls->SetActive(currentTab != PendingInvites);
    inviteAllButton->SetActive(currentTab == Teammates && isOnTeam);
    const std::vector<PossibleGuest> shown = PeopleOn(currentTab);
    // Waits for the data, otherwise the text would claim that there is nobody while the request is
    // still running.
    noFriends->Object().SetActive(Knows(currentTab) && shown.empty());
    // Until the data is known, the list is left alone and keeps its loading state.
    if (Knows(currentTab)) people->Show(shown);
}

void PrivateTournamentInviteScreen::SetTab(TabElement& tab) {
    tabsPanel->SetSelectedTab(&tab);
    currentTab = static_cast<InviteScreenTab>(tab.ID());
    // Removes the rows of the previous tab and gives the list a loader. The ShowPeople below then
    // updates the titles and controls but not the list, which the answer fills later.
    if (!Knows(currentTab)) {
        people->Clear();
        people->Show({this, currentTab == InviteScreenTab::Friends ? &PrivateTournamentInviteScreen::LoadFriends
                                                                   : &PrivateTournamentInviteScreen::LoadTeam});
    }
    ShowPeople();
    people->GoTo(0);
}

void PrivateTournamentInviteScreen::SortingChosen(const ui::DropDownItemData& value, bool byPlayer) {
    currentSorting = static_cast<FriendsItemSortOrder>(value.IdAs<int>().value_or(0));
    // A choice that the player didn't make is just stored; the next ShowPeople applies it.
    if (!byPlayer) return;
    ShowPeople();
    people->GoTo(0);
}

// Actions

void PrivateTournamentInviteScreen::Pressed(ui::ListRow& row) {
    const auto& [somebody, isInvited] = people->EntryAt<PossibleGuest>(row.Index());
    // No value marks a pending invitation, and the press opens the profile. False sends an
    // invitation, and true does nothing.
    if (!isInvited)
        PopupSystem::Instance().Show(Popups::ManagerProfile, somebody->UserId);
    else if (!*isInvited)
        OnInvite(somebody->UserId, somebody->Info->ManagerName);
}

void PrivateTournamentInviteScreen::OnSearchToInviteClicked() {
    // The chosen player goes through OnInvite like a pressed row, so the same checks apply.
    PopupSystem::Instance().Show(Popups::FriendsSearch,
                                 FriendSearchFor{{this, &PrivateTournamentInviteScreen::OnInvite}});
}

void PrivateTournamentInviteScreen::OnInvite(std::int64_t userId, const std::string& managerName) {
    if (!myTournament) return Controller().LeaveDeletedTournament();
    // The search can return the player themselves or someone who has joined, which the rows with
    // an invite button don't offer.
    if (userId == UserController::CurrentOrLastUserID())
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CanNotInviteYourself);
    if (myTournament->IsThisUserJoined(userId))
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::UserAlreadyJoinedPrivateTournament);
    // The callback gets its own escaped copy, because the reference may no longer be valid when
    // the answer arrives.
    const std::string name = ui::Markup::Escape(Util::UppercaseFirst(managerName));
    const auto invited = [this, name] {
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::PrivateTournamentInvitationSentSuccessfully(name));
        FetchTournament();
    };
    Controller().InviteToPrivateTournament(userId, {this, invited}, {this, &TellFailure});
}

// Only the server knows the current invitations.
void PrivateTournamentInviteScreen::FetchTournament() {
    // Passes no callback, because HandleChanged takes up the new state.
    if (myTournament) Controller().GetPrivateTournament(myTournament->Id(), {});
}

std::vector<std::int64_t> PrivateTournamentInviteScreen::NotInvitedTeammates() const {
    std::vector<std::int64_t> ids;
    for (const auto& one : loadedTeammates)
        if (!HasInvited(one->UserId)) ids.push_back(one->UserId);
    return ids;
}

void PrivateTournamentInviteScreen::OnInviteAllClicked() {
    if (!myTournament) return;
    auto left = NotInvitedTeammates();
    if (left.empty())
        return PopupSystem::Instance().ShowMessagePopup(Screens_PrivateTournamentInviteScreen::BulkInviteNoTargets);
    // Each step hands the cover on to its callbacks, so it stays until the last invitation is
    // answered.
    InviteNext(std::move(left), false, PopupSystem::Instance().CoverWithLoading());
}

// Sends the invitations one by one and continues after failures.
void PrivateTournamentInviteScreen::InviteNext(std::vector<std::int64_t> left, bool hasInvited,
                                               const PopupSystem::LoadingCover& cover) {
    // Ends the series if the tournament was deleted while an answer was pending.
    if (!myTournament) return;
    // Reached after at least one success, since OnInviteAllClicked rejects an empty list and a
    // last failure without any success ends in the callback below.
    if (left.empty()) {
        PopupSystem::Instance().ShowMessagePopup(
            Screens_PrivateTournamentInviteScreen::BulkInviteSuccessTeammatesFollowUp);
        return FetchTournament();
    }
    const std::int64_t next = left.front();
    left.erase(left.begin());
    // The callbacks copy the list after the current id was removed: with 5, 7 and 9, the request
    // for 5 carries on with 7 and 9.
    const auto invited = [=, this] { InviteNext(left, true, cover); };
    const auto failed = [=, this](std::int16_t code) {
        // An error is shown only if nobody could be invited. With 5 and 7, a failure for 5 moves
        // on to 7; if 7 fails too, its code is reported. Had 5 succeeded, the failure for 7 would
        // lead to the empty list and the success message.
        if (hasInvited || !left.empty()) return InviteNext(left, hasInvited, cover);
        TellFailure(code);
        // Fetches after a complete failure as well, because the local state may be out of date,
        // for example if the tournament has filled up.
        FetchTournament();
    };
    Controller().InviteToPrivateTournament(next, {this, invited}, {this, failed});
}

void PrivateTournamentInviteScreen::OnShareDeepLink() {
    if (myTournament) DeepLinkShare::SharePrivateTournament(myTournament->Id());
}

}
