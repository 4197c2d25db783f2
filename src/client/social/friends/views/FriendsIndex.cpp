/*
 * Runs the friends screen, whose tabs show friends, pending requests, ignored users and
 * conversations. The first three share one list, built by RelationsOf and Sort; the conversations
 * have a list of their own. ShowTab redraws the current tab after a change of tab, friends or
 * ignored users, and leaves the conversations to ShowConversations. Both use Select, which stores
 * the user that the buttons act on and opens the matching drawer. Changes to friends go through
 * FriendsController and come back as OnFriendsChanged.
 */
#include "client/social/friends/views/FriendsIndex.h"

#include "base/core/Culture.h"
#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/fighters/FighterChoice.h"
#include "client/fights/FriendlyFights.h"
#include "client/foundation/Service.h"
#include "client/gym/GymHooks.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserSocials.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/chat/Screens.h"
#include "client/social/friends/FriendsController.h"
#include "client/social/friends/Screens.h"
#include "client/social/profiles/Screens.h"
#include "client/social/widgets/PersonInLight.h"
#include "client/widgets/TabsPanel.h"
#include "shared/messages/Operations.h"
#include "texts/Popups.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FriendsIndex, VekScreen) {
    FIELDS(tabs, friendsList, noFriends, conversationsList, sortDropDown, person, requestState, friendDrawer,
           pendingDrawer, ignoredDrawer, talkDrawer, acceptButton, declineButton);
    HANDLERS(ShowAddByID, ShowProfile, OnMessageClicked, OnVisit, OnChallenge, RemoveFriend, AcceptRequest,
             DeclineRequest);
}

namespace {

std::string NameOf(const Record<FriendRelationDTO>& relation) {
    // Info may be absent; the relation's own name is used then.
    return relation->Info ? relation->Info->ManagerName : relation->Name;
}

}

void FriendsIndex::Init() {
    VekScreen::Init();
    friendsList->OnPressed += {this, &FriendsIndex::FriendClicked};
    conversationsList->OnPressed += {this, &FriendsIndex::ConversationClicked};
    // Four empty titles only create the tabs; UpdateTabs writes the captions with their counts and
    // must supply the same number.
    std::vector<std::string> titles(4);
    tabs->InitWithTitles(titles, {this, &FriendsIndex::TabPressed}, 0);
    tabs->GetTabByID(static_cast<int>(FriendTab::Pending))->SetupRedDotsListeners({NotificationTypes::Friends});
    tabs->GetTabByID(static_cast<int>(FriendTab::Conversations))
        ->SetupRedDotsListeners({NotificationTypes::NewPrivateMessages});
    // OnChanged casts these IDs to FriendsItemSortOrder, so the numbers must follow the values of
    // the enumeration.
    sortDropDown->Init({{"0", Screens_Friends::SortByLastSeen},
                        {"1", Screens_Friends::SortByManager},
                        {"2", Screens_Friends::SortByCountry},
                        {"3", Screens_Friends::SortByManagerScore}},
                       {this, &FriendsIndex::OnChanged});

    auto& chat = Service::Get<IChatService>();
    chat.IgnoredUsersUpdated += {this, &FriendsIndex::ShowTab};
    chat.OnReceiveNewPrivateChannel += {this, &FriendsIndex::ShowConversations};
    chat.OnReceivePrivateMessage += {this, &FriendsIndex::ShowConversations};
    FriendsController::Instance().OnFriendsChanged += {this, &FriendsIndex::ShowTab};
    FriendsController::Instance().GetFriends();
    conversationsList->Show({this, &FriendsIndex::LoadConversations});
    ShowTab();
}

void FriendsIndex::RefreshScreen() {
    ChangeCrossPanelTitle("");
    ShowTab();
    ShowConversations();
}

void FriendsIndex::Close() {
    PopupSystem::Instance().HidePopup(Popups::FriendsSearch);
    VekScreen::Close();
}

// List

void FriendsIndex::TabPressed(TabElement& pressed) {
    tabs->SetSelectedTab(&pressed);
    tab = static_cast<FriendTab>(pressed.ID());
    friendsList->Clear();
    // Otherwise ShowTab would keep this user if the new tab has them too; now it chooses the first
    // one.
    selectedFriend = nullptr;
    if (tab == FriendTab::Conversations) conversationsList->Show({this, &FriendsIndex::LoadConversations});
    ShowTab();
}

void FriendsIndex::OnChanged(const ui::DropDownItemData& item, bool byPlayer) {
    currentSorting = static_cast<FriendsItemSortOrder>(std::stoi(item.id));
    // A change that doesn't come from the player only sets the order; the next ShowTab applies it.
    if (!byPlayer) return;
    friendsList->Clear();
    ShowTab();
}

// Gives the relations of a tab, unsorted; a tab other than Friends and Ignored gives the requests
// in both directions. Ignored users come from the chat, and a temporary relation is built for each
// on every call, so callers must compare UserId and not pointers. Users whom the chat can't look
// up are left out.
FriendsIndex::Relations FriendsIndex::RelationsOf(FriendTab which) const {
    Relations found;
    if (which == FriendTab::Ignored) {
        const auto& chat = Service::Get<IChatService>();
        for (const std::int64_t id : chat.IgnoredUserIds()) {
            const auto user = chat.GetUser(id);
            if (!user) continue;
            Record<FriendRelationDTO> relation(std::make_shared<FriendRelationDTO>());
            relation->UserId = id;
            relation->Name = user->Name;
            relation->Info = std::make_shared<FriendDTO>(FriendDTO{.GymName = user->GymName,
                                                                   .ManagerName = user->Name,
                                                                   .SelectedAvatarId = user->SelectedAvatarId,
                                                                   .Country = -1});
            found.push_back(relation);
        }
        return found;
    }
    for (const auto& relation : UserController::UserSocials().FriendsRelations()) {
        const FriendStatusType status = relation->Status;
        // Sort reads Info for friends without a check and relies on this filter. Requests may lack
        // it, as they are sorted by name alone.
        const bool isFriend = status == FriendStatusType::Accepted && relation->Info;
        const bool isRequest = status == FriendStatusType::RequestFrom || status == FriendStatusType::RequestTo;
        if (which == FriendTab::Friends ? isFriend : isRequest) found.push_back(relation);
    }
    return found;
}

// Only friends follow the drop-down; the other tabs go by name. Dates and scores run downwards, so
// the user seen last or the highest score comes first, while names and countries follow the
// current culture's alphabet. The sort is stable: of two friends with a score of 500, the one that
// came first in the input stays first.
void FriendsIndex::Sort(Relations& relations) const {
    using enum FriendsItemSortOrder;
    const auto by = [&](auto value, auto order) { std::ranges::stable_sort(relations, order, value); };
    const auto alphabet = [](const auto& a, const auto& b) { return Culture::Current().Compare(a, b) < 0; };
    const auto name = [](const auto& relation) { return Util::UppercaseFirst(NameOf(relation)); };
    if (tab != FriendTab::Friends || currentSorting == PlayerName)
        by(name, alphabet);
    else if (currentSorting == LastOnline)
        by([](const auto& relation) { return relation->Info->LastSeen; }, std::greater());
    else if (currentSorting == Country)
        by([](const auto& relation) { return relation->Info->CountryName(); }, alphabet);
    else
        by([](const auto& relation) { return relation->Info->ManagerScore; }, std::greater());
}

void FriendsIndex::ShowTab() {
    const bool showsTalks = tab == FriendTab::Conversations;
    friendsList->Object().SetActive(!showsTalks);
    conversationsList->Object().SetActive(showsTalks);
    sortDropDown->Object().SetActive(tab == FriendTab::Friends);
    UpdateTabs();
    // Hidden before the early returns below, so the text doesn't stay over the conversations or a
    // list that is still loading.
    noFriends->Object().SetActive(false);
    if (showsTalks) return ShowConversations();
    Relations shown = RelationsOf(tab);
    Sort(shown);
    // Keeps the selected user, with updated data, or else selects the first one.
    const std::int64_t chosen = selectedFriend ? selectedFriend->UserId : 0;
    const auto same = std::ranges::find(shown, chosen, [](const auto& relation) { return relation->UserId; });
    // With users 5, 8 and 9 and 8 selected, 8 stays selected; once 8 is gone, 5 follows. An empty
    // list gives null, which hides the person and the drawers.
    const auto next = same != shown.end() ? *same : shown.empty() ? nullptr : shown.front();
    Select(next);
    // Before the friends are loaded, an empty result doesn't mean that there are none, so the list
    // shows as loading instead. Ignored users come from the chat and needn't wait.
    if (tab != FriendTab::Ignored && !UserController::UserSocials().IsFriendsRelationsLoaded())
        return friendsList->Show({this, &FriendsIndex::AwaitFriends});
    noFriends->Object().SetActive(shown.empty());
    noFriends->SetText(tab == FriendTab::Friends   ? Screens_Friends::NoFriendsV2
                       : tab == FriendTab::Pending ? Screens_Friends::NoPendingRequest
                                                   : Screens_Friends::NoIgnored);
    friendsList->Show(std::move(shown));
}

// Shows the list as loading until the friends have arrived and replace it.
void FriendsIndex::AwaitFriends(ui::Page page) {
    // The callback only holds the page until the answer; OnFriendsChanged then runs ShowTab, which
    // puts in the real list. If the request from Init is still running, this call joins it.
    FriendsController::Instance().GetFriends(Completion<bool>({this, [page](bool) {}}, false));
}

void FriendsIndex::LoadConversations(ui::Page page) {
    const auto loaded = [this, page](bool succeeded) {
        // One success is enough; a later failure doesn't reset it.
        knowsConversations = knowsConversations || succeeded;
        ShowConversations();
    };
    Service::Get<IChatService>().LoadAllPrivateChannels(Completion<bool>({this, loaded}, false));
}

void FriendsIndex::ShowConversations() {
    const auto talks = Service::Get<IChatService>().GetLoadedPrivateChannels(true);
    // Before a successful load, no channels may only mean that they are not known yet, so an empty
    // list isn't shown until then.
    if (knowsConversations || !talks.empty()) conversationsList->Show(talks);
    UpdateTabs();
    // Chat events call this on every tab. The list and the counts may change then, but the
    // selection belongs to the open tab.
    if (tab != FriendTab::Conversations) return;
    // Selects the user who wrote last.
    const auto newest = talks.empty() ? Record<FriendDTO>() : talks.front()->ReceiverData();
    if (!newest) return Select(nullptr);
    // Wrapped as a relation so that Select and the buttons work for a conversation partner as they
    // do for a friend.
    Record<FriendRelationDTO> partner(std::make_shared<FriendRelationDTO>());
    partner->UserId = talks.front()->ReceiverUserId();
    partner->Name = newest->ManagerName;
    partner->Info = newest;
    Select(partner);
}

void FriendsIndex::UpdateTabs() {
    const auto& chat = Service::Get<IChatService>();
    std::size_t talks = chat.GetLoadedPrivateChannels().size();
    // While no channel is loaded, the number of unseen events is used: with 3 of them the caption
    // says 3 instead of 0.
    if (talks == 0)
        talks = static_cast<std::size_t>(NotificationManager::GetNumberOfUnseenEvents(RedDotType::PrivateChannels));
    const auto write = [](std::size_t count) {
        return GlobalizationServiceFormatter::NumberToString(static_cast<std::int64_t>(count));
    };
    // The order must match FriendTab, because TabPressed turns a tab's ID into that type.
    const std::vector<std::string> titles{Game_Social::friends(write(RelationsOf(FriendTab::Friends).size())),
                                          Game_Social::pending(write(RelationsOf(FriendTab::Pending).size())),
                                          Game_Social::ignored(write(chat.IgnoredUserIds().size())),
                                          Game_Social::Conversations(write(talks))};
    tabs->UpdateTitles(titles);
}

// Selection

void FriendsIndex::FriendClicked(ui::ListRow& row) {
    const std::int64_t id = row.Id();
    const Relations known = RelationsOf(tab);
    // The row holds only an ID. If the relation has vanished meanwhile, the click changes nothing.
    const auto found = std::ranges::find(known, id, [](const auto& relation) { return relation->UserId; });
    if (found != known.end()) Select(*found);
}

// Makes the relation the target of the action buttons; null clears the selection, with 0 as the ID
// for no user. The drawers depend on tab as well, so tab has to be set before this call. At most
// one drawer opens, since each asks for a different tab.
void FriendsIndex::Select(const Record<FriendRelationDTO>& relation) {
    selectedFriend = relation;
    friendsList->Choose(relation ? relation->UserId : 0);
    friendDrawer->SetActive(relation && tab == FriendTab::Friends);
    pendingDrawer->SetActive(relation && tab == FriendTab::Pending);
    ignoredDrawer->SetActive(relation && tab == FriendTab::Ignored);
    talkDrawer->SetActive(relation && tab == FriendTab::Conversations);
    requestState->Object().SetActive(relation && tab == FriendTab::Pending);
    if (!relation) return person->Hide();
    person->Show(relation->Info ? *relation->Info : FriendDTO{.ManagerName = relation->Name},
                 tab == FriendTab::Friends || tab == FriendTab::Conversations);
    // RequestTo is a request to the player, so only this one can be answered. The texts name the
    // direction from the player's side, hence the crossed names: status RequestTo goes with the
    // text RequestFrom. For a request that the player has sent, both buttons are disabled.
    const bool isAsked = relation->Status == FriendStatusType::RequestTo;
    requestState->SetText(isAsked ? Screens_Friends::RequestFrom : Screens_Friends::RequestTo);
    acceptButton->SetInteractable(isAsked);
    declineButton->SetInteractable(isAsked);
}

void FriendsIndex::ConversationClicked(ui::ListRow& row) {
    PopupSystem::Instance().Show(Popups::DirectMessagingPopup, row.Id(), {this, &FriendsIndex::ShowConversations});
}

// Actions

void FriendsIndex::ShowAddByID() {
    PopupSystem::Instance().Show(Popups::FriendsSearch);
}

void FriendsIndex::ShowProfile() {
    if (selectedFriend)
        PopupSystem::Instance().Show(Popups::ManagerProfile, selectedFriend->UserId, {this, &FriendsIndex::ShowTab});
}

void FriendsIndex::OnMessageClicked() {
    if (!selectedFriend) return;
    PopupSystem::Instance().Show(Popups::DirectMessagingPopup, selectedFriend->UserId, {this, &FriendsIndex::ShowTab});
}

void FriendsIndex::OnVisit() {
    if (selectedFriend) VisitGym(selectedFriend->UserId);
}

void FriendsIndex::OnChallenge() {
    if (selectedFriend) FriendlyFights::ChooseFighterOf(selectedFriend->UserId);
}

void FriendsIndex::RemoveFriend() {
    if (!selectedFriend) return;
    // Copied now, because an event may change the selection while the confirmation is open.
    const std::int64_t id = selectedFriend->UserId;
    const std::string name = ui::Markup::Escape(NameOf(selectedFriend));
    // On the ignored tab the same handler takes the user off the chat's ignore list, without
    // asking first.
    if (tab == FriendTab::Ignored) return Service::Get<IChatService>().RemoveIgnoredUser(id, {});
    // The controller sends the removal with Failure::IsSilent, so the message for a failure has to
    // come from here.
    const auto removed = [this, name](bool succeeded) {
        PopupSystem::Instance().ShowMessagePopup(succeeded ? Screens_Friends::Removed(name)
                                                           : Screens_Popup::game_errorRetry);
        Answered(succeeded);
    };
    const auto confirmed = [this, id, removed] {
        FriendsController::Instance().RemoveFriend(id, Completion<bool>({this, removed}, false));
    };
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::friends_remove, {this, confirmed}, {},
                                                  {.highLightConfirmation = false, .yesNo = true});
}

void FriendsIndex::AcceptRequest() {
    if (!selectedFriend) return;
    FriendsController::Instance().AcceptFriendRequest(selectedFriend->UserId,
                                                      Completion<bool>({this, &FriendsIndex::Answered}, false));
}

void FriendsIndex::DeclineRequest() {
    if (!selectedFriend) return;
    const auto declined = [this](bool succeeded) {
        // Only success gets a message here; the controller sends this request with the default,
        // Failure::IsTold.
        if (succeeded) PopupSystem::Instance().ShowMessagePopup(Screens_Popup::friends_declined);
        Answered(succeeded);
    };
    FriendsController::Instance().DeclineFriendRequest(selectedFriend->UserId,
                                                       Completion<bool>({this, declined}, false));
}

// The server sends changes before its response; this reload is for clients that missed them.
void FriendsIndex::Answered(bool succeeded) {
    // The loaded list raises OnFriendsChanged, and ShowTab then moves the selection on if the user
    // has left the tab.
    if (succeeded) FriendsController::Instance().GetFriends();
}

}
