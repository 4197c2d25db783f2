#pragma once

#include "base/engine/Template.h"
#include "client/partners/ads/AdMediation.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
class StudioView;
}

// An advertiser's page: a turning object, and texts that appear one after another.
class AdvertisementPage : public Component {
public:
    Event<> onTapped;
    void Tap(); // the page then says that nothing is left

    void Started() override;
    void Frame() override;

    DESCRIBED(AdvertisementPage)

private:
    std::string item; // the name of an object in Items
    float size = 2.4F;
    float lift = 0.2F; // height of its base above the ground
    Ref<ui::StudioView> thing;
    Ref<SceneObject> tapped;
};

// Covers everything while an advertisement runs. The player can leave early, but is told what that costs.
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
