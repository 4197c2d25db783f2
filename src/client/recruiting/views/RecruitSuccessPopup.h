/*
 * Declares the popup that SigningScreen::Welcome opens with the signed fighter as its subject.
 * Refresh fills the widgets from that subject, and Hide also clears the figure.
 */
#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// Shows the new fighter in golden light with their moves.
class RecruitSuccessPopup : public PopupOf<FighterPointer> {
public:
    void Refresh() override;
    void Hide() override;

    DESCRIBED(RecruitSuccessPopup)

private:
    Ref<FighterFigure> figure;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> note;
    Ref<ui::Sprite> fighterBackgroundSprite;
    Ref<SceneObject> rosterFull;
};

}
