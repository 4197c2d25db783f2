#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/VideoAd.h"

namespace tolvex {

class BundleContentDisplay;
namespace ui {
class Label;
}

// One kind of reward for watching, with its maximum amount. Hidden when there is nothing to watch for it. If it
// stays visible, it only loses its button after the last one of the day. Perks and surveys have their own popups.
class RewardedVideoAdButton : public Component {
public:
    void UpdateButtonState(bool);
    void OnVideoAdClicked();

    void Created() override;
    void Started() override;

    DESCRIBED(RewardedVideoAdButton)

private:
    void Refresh();
    void StartShowingAd();

    VideoAd videoAdPlacement{};
    bool staysVisible = false;
    Ref<ui::Label> title;
    Ref<ui::Label> note;
    Ref<SceneObject> watch;
};

// All rewards for watching in one place.
class VideoRewardsPopup : public PopupPanel {
public:
    void Refresh() override;

    DESCRIBED(VideoRewardsPopup)

private:
    std::vector<Ref<RewardedVideoAdButton>> kinds;
};

// The hub's button for that popup, shown while there is something to earn.
class VideoRewardsButton : public Component {
public:
    void Created() override;
    void Press();

    DESCRIBED(VideoRewardsButton)

private:
    static std::string Invitation();
    void Refresh();
};

// A daily gift for watching a video.
class DailyGiftPopup : public PopupPanel {
public:
    void Created() override;
    void Refresh() override;
    void OnClaim();

    DESCRIBED(DailyGiftPopup)

private:
    Ref<ui::Label> leftToday;
    Ref<BundleContentDisplay> possibleRewards;
    Ref<SceneObject> rewardDescription;
    Ref<SceneObject> adButton;
};

}
