#pragma once

#include "base/ui/Page.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/messages/Friends.h"

namespace tolvex {

namespace ui {
class ListRow;
class ListView;
}

// Officers invite their friends to the team. Friends without a team come first. The subject is called before the popup
// opens the friends screen.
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
