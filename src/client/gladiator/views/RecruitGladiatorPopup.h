#pragma once

#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "base/ui/Toggle.h"
#include "client/appearance/FighterFigure.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/data/GridStorageItem.h"

namespace tolvex {

struct WeightClassGRSI;

// The first idea of a gladiator: man or woman, skin and weight. All else he gets in the dressing room.
class RecruitGladiatorPopup : public PopupPanel {
public:
    void Refresh() override;
    void Hide() override;

    void OnGenderChanged(); // to somebody new
    void OnSkintypeChanged();
    void OnWeightclassChanged();
    void OnProceed();

    DESCRIBED(RecruitGladiatorPopup)

private:
    void DrawSomebody(bool isMale);
    void UpdateFighter();

    AppearanceData appearance;
    std::vector<RowPointer<WeightClassGRSI>> viableWeightclassesForGender;
    bool isReady = false; // the sliders are set by the player from now on
    std::vector<Ref<ui::Toggle>> genderTabs; // man, woman
    Ref<FighterFigure> figure;
    Ref<ui::Slider> skintypeSlider, weightclassSlider;
    Ref<ui::Label> weightclassLabel;
};

}
