#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/UserAction.h"

namespace tolvex {

class MultiCurrencyDisplay;

// One of the game's pages, with what the first visit brings. It brings nothing to write to the game, which is no action.
class SocialMediaSlot : public Component {
public:
    Event<UserAction> onJoinClicked;

    void Refresh();
    void OnJoinClicked() { onJoinClicked(page); }

    DESCRIBED(SocialMediaSlot)

private:
    UserAction page = UserAction::JoinDiscord;
    Ref<MultiCurrencyDisplay> joinReward;
    Ref<SceneObject> claimedContainer;
};

// The game's pages elsewhere. Whoever looks at one for the first time gets something for it.
class SocialMediaSignPopup : public PopupPanel {
public:
    void Refresh() override;
    void Created() override;

    DESCRIBED(SocialMediaSignPopup)

private:
    void OnJoinSocialMediaClicked(UserAction page);
    void HandleJoined(UserAction page);

    std::vector<Ref<SocialMediaSlot>> socialMediaSlots;
    bool spamlock = false;
};

}
