#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "client/appearance/CustomizationSession.h"
#include "client/appearance/FighterFigure.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// The first idea of a new fighter: his skin and his weight class, which also says whether it is a man. He joins only where the
// gym has the fewest.
class CustomFighterPopup : public PopupOf<CustomizationMode> {
public:
    void Refresh() override;
    void Hide() override;
    void CloseOnBackButton() override;

    void OnSkintypeChanged();
    void OnWeightclassChanged();
    void OnProceed();

    DESCRIBED(CustomFighterPopup)

private:
    void DrawSomebody();
    void UpdateFighter();

    AppearanceData appearance;
    bool isReady = false; // the sliders are set by the player from now on
    Ref<FighterFigure> figure;
    Ref<ui::Slider> skintypeSlider;
    Ref<ui::Slider> weightclassSlider;
    Ref<ui::Label> weightclassLabel;
    Ref<SceneObject> notAllowed;
    Ref<ui::Button> proceed;
};

}
