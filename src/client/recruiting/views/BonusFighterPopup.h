#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/appearance/FighterFigure.h"
#include "client/recruiting/RecruitableFighter.h"
#include "client/recruiting/views/SkinAndWeight.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/LevelBar.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// The fighter included in the first purchase: look, remaining time of the offer, and a button to sign them.
class BonusFighterPopup : public PopupOf<std::optional<RecruitPointer>> {
public:
    void Refresh() override;
    void Hide() override;
    void OnVisitStore();
    void OnClaim();

    void Created() override;

    DESCRIBED(BonusFighterPopup)

private:
    void UpdateFighter();

    AppearanceData appearance;
    Ref<FighterFigure> figure;
    Ref<SkinAndWeight> choices;
    Ref<ui::Label> description;
    Ref<ui::Label> fighterLevelDescription;
    Ref<LevelBar> levelBar;
    Ref<RealtimeTimer> expirationTimer;
    Ref<SceneObject> storeButton;
    Ref<ui::Button> activeClaimButton;
};
}
