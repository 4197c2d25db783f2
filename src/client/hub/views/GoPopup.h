#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/hub/Places.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

struct WayToPlace {
    tolvex::Place place{};
    Delegate<> go;
};

// What a house of the city is, and the way in or what opens it.
class GoPopup : public PopupOf<WayToPlace> {
public:
    void Refresh() override;
    void OnGoButtonClicked();

    DESCRIBED(GoPopup)

private:
    Ref<ui::Label> titleLabel;
    Ref<ui::Label> descriptionLabel;
    Ref<ui::Label> unlockLabel;
    Ref<ui::Button> goButton;
    Ref<SceneObject> unlockedButtonFX; // behind it: it has just opened
    Ref<ui::Label> buttonLabel;
};

}
