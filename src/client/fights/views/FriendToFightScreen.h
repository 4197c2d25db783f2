#pragma once

#include "client/screens/views/VekScreen.h"
#include "shared/messages/Friends.h"

namespace tolvex {

namespace ui {
class ListRow;
class ListView;
class Toggle;
}

// The player's friends, one of whose fighters he may meet; and whether they may meet his.
class FriendToFightScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    void ToggleFightersPrivacy();
    void ShowPrivacyPopup(); // what it means to hide them
    void GoToFriends();

    DESCRIBED(FriendToFightScreen)

private:
    void ShowFriends(const FriendsResponse& response);
    void FriendClicked(ui::ListRow& row);

    Ref<ui::ListView> friends;
    Ref<ui::Toggle> fightersArePrivate;
    bool friendClickLatch = false; // somebody's fighters are on their way
};

}
