#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/ProgressBar.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/StaminaRefill.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/tables/StaminaPurchaseCostGSI.h"

namespace tolvex {

// Refills a fighter's stamina: for credits, at a price that rises with each purchase of the day, with a drink, or for
// watching a video. If the player can choose the fighter, the most tired come first.
class RefillStaminaPopup : public PopupOf<StaminaRefill> {
public:
    void Refresh() override;
    void ChangePressed(); // opens or closes the list of fighters
    void OnCreditTap();
    void OnItemTap();
    void OnAdTap();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(RefillStaminaPopup)

private:
    const FighterPointer& Fighter() const { return Subject().fighter; }
    static RowPointer<StaminaPurchaseCostGRSI> Offer();
    void OnManualSelect(ui::ListRow& row);
    void ShowOffers();
    void ShowVideos(bool);
    void ShowStamina(double stamina);
    // Returns a callback that fills the bar from the previous value.
    Delegate<> Refilled();
    Routine Fill(std::int32_t from);
    void Follow(const FighterPointer& fighter); // null to stop
    void HandleStamina();

    FighterPointer followed;
    RoutineHandle filling;

    Ref<SceneObject> offers;
    Ref<ui::ListView> fighters;
    Ref<SceneObject> change;
    Ref<FighterPortrait> face;
    Ref<ui::Label> fighterName;
    Ref<ui::ProgressBar> staminaBar;
    Ref<ui::Label> stamina;
    Ref<ui::Label> gained;
    Ref<ui::Label> creditAmount;
    Ref<ui::Label> creditsLeft;
    Ref<ui::Label> price;
    Ref<ui::Button> buy;
    Ref<ui::Label> itemAmount;
    Ref<ui::Label> itemsLeft;
    Ref<ui::Label> adAmount;
    Ref<ui::Label> adsLeft;
    Ref<ui::Button> watch;
    Ref<ui::Label> eventBonus;
};

}
