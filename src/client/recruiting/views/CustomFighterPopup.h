#pragma once

#include "base/ui/Button.h"
#include "client/appearance/FighterFigure.h"
#include "client/recruiting/views/SkinAndWeight.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// The first idea of a new fighter: his skin and his weight class, which also says whether it is a man. He joins only where the
// gym has the fewest.
class CustomFighterPopup : public PopupPanel {
public:
    void Refresh() override;
    void Hide() override;
    void CloseOnBackButton() override;
    void OnProceed();

    void Created() override;

    DESCRIBED(CustomFighterPopup)

private:
    void UpdateFighter();

    AppearanceData appearance;
    Ref<SceneObject> cross;
    Ref<FighterFigure> figure;
    Ref<SkinAndWeight> choices;
    Ref<ui::Button> proceed;
};

}
