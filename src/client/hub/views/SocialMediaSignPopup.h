#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/UserAction.h"

namespace tolvex {

class MultiCurrencyDisplay;

// One of the game's social media pages, with the reward for the first visit. Writing to the game's makers has no user
// action and no reward.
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

// The game's social media pages. The player gets a reward for the first visit to each.
class SocialMediaSignPopup : public PopupPanel {
public:
    void Refresh() override;
    void Created() override;

    DESCRIBED(SocialMediaSignPopup)

private:
    void OnJoinSocialMediaClicked(UserAction page);
    void HandleJoined(UserAction page);

    std::vector<Ref<SocialMediaSlot>> socialMediaSlots;
};

}
