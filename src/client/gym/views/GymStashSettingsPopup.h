#pragma once

#include "base/ui/Label.h"
#include "client/gym/GymStashController.h"
#include "client/gym/views/GymStashSliderElement.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/TutorialHighlight.h"

namespace tolvex {

// The player spreads his gym's power over what it may earn. All ten tenths must be given out.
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
    Ref<ui::Label> pointsLeft;
    Ref<TutorialHighlight> highlight; // of the words, for who is here for the first time
};

}
