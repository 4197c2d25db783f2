#pragma once

#include "base/ui/Page.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/messages/Friends.h"

namespace tolvex {

namespace ui {
class ListRow;
class ListView;
}

// Officers ask their friends to join. Those without a team come first. Whoever goes to look after his friends runs the
// given action first.
class TeamInviteFriendsPopup : public PopupOf<Delegate<>> {
public:
    void Refresh() override;
    void OnManageFriend();
    void OnShareInviteLink();

    DESCRIBED(TeamInviteFriendsPopup)

private:
    void Load(ui::Page page);
    void ShowFriends(const FriendsResponse& response);
    void FriendClicked(ui::ListRow& row);

    std::vector<Record<FriendRelationDTO>> friends;

    Ref<ui::ListView> grid;
};

}
