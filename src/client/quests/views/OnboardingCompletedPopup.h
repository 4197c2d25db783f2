#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class FighterFigure;
namespace ui {
class Label;
}

// The tutorial is complete: shows the player's first fighter and the name of the first chapter.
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
