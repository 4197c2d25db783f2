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

// Describes a building in the city, with a button to enter it or how to unlock it.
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
    Ref<SceneObject> unlockedButtonFX; // effect behind the button of a new place
    Ref<ui::Label> buttonLabel;
};

}
