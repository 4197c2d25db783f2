#pragma once

#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "base/ui/Toggle.h"
#include "client/appearance/FighterFigure.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/data/GridStorageItem.h"

namespace tolvex {

struct WeightClassGRSI;

// The first step of creating a gladiator: gender, skin and weight. The rest is chosen in the dressing room.
class RecruitGladiatorPopup : public PopupPanel {
public:
    void Refresh() override;
    void Hide() override;

    void OnGenderChanged(); // draws a new random fighter
    void OnSkintypeChanged();
    void OnWeightclassChanged();
    void OnProceed();

    DESCRIBED(RecruitGladiatorPopup)

private:
    void DrawRandomFighter(bool isMale);
    void UpdateFighter();

    AppearanceData appearance;
    std::vector<RowPointer<WeightClassGRSI>> viableWeightclassesForGender;
    bool isReady = false;                    // false while the code sets the sliders
    std::vector<Ref<ui::Toggle>> genderTabs; // man, woman
    Ref<FighterFigure> figure;
    Ref<ui::Slider> skintypeSlider, weightclassSlider;
    Ref<ui::Label> weightclassLabel;
};

}
