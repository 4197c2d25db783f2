#pragma once

#include "client/social/feed/FeedManager.h"

namespace tolvex {

namespace ui {
class Label;
class Sprite;
class Tween;
}

// A notice that slides in at the top of the screen and shows one message after another.
class LiveEventNotifier : public Component {
public:
    void AddToQueue(const FeedEntryPointer& entry);
    // False while the notice slides out.
    bool IsTelling() const { return shown != nullptr; }
    void HideAndPause();
    void ShowAndResume();

    void SkipOne() { Next(); }
    void ActionClicked();

    void Frame() override;

    DESCRIBED(LiveEventNotifier)

private:
    void Next();
    void Show(const FeedEntryData& entry);
    void Retract();

    Ref<SceneObject> banner;
    Ref<ui::Label> messageText;
    Ref<ui::Sprite> messageIcon;
    Ref<ui::Tween> slide;
    Ref<ui::Tween> blink;

    std::vector<FeedEntryPointer> queue;
    FeedEntryPointer shown;
    std::int32_t duration = 0; // for each message: the value of the latest one
    double showsUntil = 0;
    std::optional<double> goneAt;
    bool isPaused = false;
    bool isClicked = false;
};

}
