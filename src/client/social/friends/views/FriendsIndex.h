/*
 * Declares a screen with four tabs that share one selected relation and one sort order. Friend
 * relations and conversations have separate list views, each with its own click handler and its
 * own method that takes a page. RelationsOf picks the relations for a tab and Sort puts such a
 * list in order.
 */
#pragma once

#include "base/ui/Page.h"
#include "client/screens/views/VekScreen.h"
#include "client/social/chat/IChatService.h"
#include "shared/messages/Friends.h"

namespace tolvex {

// Names are enough here because the header uses these types only through Ref or by reference. A
// source that calls into them includes their definitions.
class PersonInLight;
class TabElement;
class TabsPanel;
namespace ui {
class Button;
class DropDownGrid;
struct DropDownItemData;
class Label;
class ListRow;
class ListView;
}

// The player's friends, received and sent friend requests, ignored users and private channels. The selected user is
// shown beside the list with the available actions.
class FriendsIndex : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;
    void Close() override;

    void ShowAddByID();
    void ShowProfile();
    void OnMessageClicked();
    void OnVisit();
    void OnChallenge();
    void RemoveFriend();
    void AcceptRequest();
    void DeclineRequest();

    DESCRIBED(FriendsIndex)

private:
    enum class FriendTab : std::int32_t { Friends = 0, Pending = 1, Ignored = 2, Conversations = 3 };
    enum class FriendsItemSortOrder : std::int32_t { LastOnline = 0, PlayerName = 1, Country = 2, ManagerScore = 3 };
    using Relations = std::vector<Record<FriendRelationDTO>>;

    void TabPressed(TabElement& tab);
    void OnChanged(const ui::DropDownItemData& item, bool byPlayer);
    void ShowTab();
    // The list is returned by value, so the caller can reorder it without touching a member of the
    // screen.
    Relations RelationsOf(FriendTab which) const;
    // Reorders the caller's list in place. Being const, it cannot change currentSorting or the
    // selection.
    void Sort(Relations& relations) const;
    void UpdateTabs();
    void AwaitFriends(ui::Page page);
    void LoadConversations(ui::Page page);
    void ShowConversations();

    void FriendClicked(ui::ListRow& row);
    void ConversationClicked(ui::ListRow& row);
    void Select(const Record<FriendRelationDTO>& relation);
    void Answered(bool succeeded);

    Ref<TabsPanel> tabs;
    Ref<ui::ListView> friendsList;
    Ref<ui::ListView> conversationsList;
    Ref<ui::DropDownGrid> sortDropDown;
    Ref<PersonInLight> person;
    Ref<ui::Label> requestState, noFriends;
    Ref<SceneObject> friendDrawer;
    Ref<SceneObject> pendingDrawer;
    Ref<SceneObject> ignoredDrawer;
    Ref<SceneObject> talkDrawer;
    Ref<ui::Button> acceptButton;
    Ref<ui::Button> declineButton;

    // Until another tab is set, the screen stands on the friends, with LastOnline as the order.
    FriendTab tab = FriendTab::Friends;
    FriendsItemSortOrder currentSorting = FriendsItemSortOrder::LastOnline;
    Record<FriendRelationDTO> selectedFriend;
    bool knowsConversations = false;
};

}
