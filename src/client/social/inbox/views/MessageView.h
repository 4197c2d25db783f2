/*
 * Shows the open letter beside the inbox list. Init fills the view and makes it visible; Hide only
 * switches it off, so Id still names the last letter afterwards.
 */
#pragma once

#include "base/engine/Component.h"
#include "client/social/inbox/InboxMessageWrapper.h"

namespace tolvex {

class BundleContentDisplay;
class RealtimeTimer;
namespace ui {
class Label;
class ScrollView;
class Sprite;
class TweenAlpha;
}

// One letter: its text, its reward, and the buttons to answer it.
class MessageView : public Component {
public:
    // The view keeps the letter's ID but no reference to it, so a changed letter needs another
    // call.
    void Init(const InboxMessageWrapper& message);
    void Hide() { Object().SetActive(false); }
    std::int64_t Id() const { return id; }

    DESCRIBED(MessageView)

private:
    void ShowRewards(const InboxMessageWrapper& message);
    void FitReward();

    Ref<ui::TweenAlpha> messageViewTweener;
    Ref<ui::Label> messageTitle;
    Ref<ui::Label> message;
    Ref<ui::ScrollView> scrollView;
    Ref<RealtimeTimer> expireTime;
    Ref<ui::Sprite> picture; // the subject of a letter without a reward
    Ref<SceneObject> pictureSection;
    Ref<SceneObject> rewardSection;
    Ref<SceneObject> rewardPlace;
    Ref<BundleContentDisplay> reward;
    Ref<SceneObject> claimButton;
    Ref<SceneObject> claimLabel;
    Ref<SceneObject> connectSection;
    Ref<SceneObject> acceptDenySection;
    // 0 until the first Init, which compares it with the next letter.
    std::int64_t id = 0;
};

}
