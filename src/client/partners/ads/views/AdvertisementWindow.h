#pragma once

#include "base/engine/Template.h"
#include "client/partners/ads/AdMediation.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
class StudioView;
}

// What somebody outside the game wants to sell: a thing that turns, and words that come one after another.
class AdvertisementPage : public Component {
public:
    Event<> onTapped;
    void Tap(); // he is told that there is none left

    void Started() override;
    void Frame() override;

    DESCRIBED(AdvertisementPage)

private:
    std::string item; // a thing of Items
    float size = 2.4F;
    float lift = 0.2F; // of its foot over the ground
    Ref<ui::StudioView> thing;
    Ref<SceneObject> tapped;
};

// Lies over everything while an advertisement runs. The player can leave it before its end, but is told what that costs.
class AdvertisementWindow : public PopupOf<AdShowing> {
public:
    void Refresh() override;
    void CloseOnBackButton() override;
    void Stay() { question->SetActive(false); }

    void Frame() override;
    void Hidden() override;

    DESCRIBED(AdvertisementWindow)

private:
    double left = 0;
    bool isOver = true;
    Ref<SceneObject> page;
    Ref<SceneObject> stage;
    Ref<ui::Label> countdown;
    Ref<SceneObject> cross;
    Ref<SceneObject> question;
};

}
