#pragma once

#include "client/screens/views/VekScreen.h"
#include "shared/messages/Friends.h"

namespace tolvex {

namespace ui {
class ListRow;
class ListView;
class Toggle;
}

// The player's friends, whose fighters can be challenged; and the setting that hides the player's own fighters.
class FriendToFightScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    void ToggleFightersPrivacy();
    void ShowPrivacyPopup(); // explains what hiding them means
    void GoToFriends();

    DESCRIBED(FriendToFightScreen)

private:
    void ShowFriends(const FriendsResponse& response);
    void FriendClicked(ui::ListRow& row);

    Ref<ui::ListView> friends;
    Ref<ui::Toggle> fightersArePrivate;
    bool friendClickLatch = false; // a friend's fighters are being loaded
};

}
