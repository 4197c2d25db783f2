#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class FighterFigure;
namespace ui {
class Label;
}

// The first steps are done: the player's first fighter in gold light, and the name of the chapter that begins.
class OnboardingCompletedPopup : public PopupPanel {
public:
    void Refresh() override;
    void Hide() override;

    DESCRIBED(OnboardingCompletedPopup)

private:
    Ref<FighterFigure> figure;
    Ref<ui::Label> chapter;
};

}
