#pragma once

#include "base/ui/Button.h"
#include "client/appearance/FighterFigure.h"
#include "client/recruiting/RecruitableFighter.h"
#include "client/recruiting/views/SkinAndWeight.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// Creates a new fighter: skin, and weight class, which also decides the sex. Only the weight classes with the fewest
// fighters are allowed.
class CustomFighterPopup : public PopupOf<std::optional<RecruitPointer>> {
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
