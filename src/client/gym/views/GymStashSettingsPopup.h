#pragma once

#include "base/ui/Label.h"
#include "client/gym/GymStashController.h"
#include "client/gym/views/GymStashSliderElement.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/TutorialHighlight.h"

namespace tolvex {

// The player distributes the gym's power among its currencies. All ten points must be used.
class GymStashSettingsPopup : public PopupPanel {
public:
    void Refresh() override;
    void Save();
    void CloseOnBackButton() override;
    void Hidden() override;

    DESCRIBED(GymStashSettingsPopup)

private:
    void ShowPointsLeft();
    int PointsLeft() const;
    GymStashController::Amounts Chosen() const;

    std::vector<Ref<GymStashSliderElement>> sliders;
    Ref<ui::Label> disclaimer;
    Ref<ui::Label> gymIncome;
    Ref<ui::Label> pointsLeft;
    Ref<TutorialHighlight> highlight; // highlights the text at the first visit
};

}
