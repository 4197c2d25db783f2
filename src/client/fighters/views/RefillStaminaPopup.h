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

// New strength for a tired fighter at once: for credits, dearer each time on one day, from a drink that the player has, or for
// watching a video. Where another one may have it instead, the most tired stand first.
class RefillStaminaPopup : public PopupOf<StaminaRefill> {
public:
    void Refresh() override;
    void ChangePressed(); // to and from the list of his fighters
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
    // The bar fills up from what he had.
    Delegate<> Refilled();
    Routine Fill(std::int32_t from);
    void Follow(const FighterPointer& fighter); // null for nobody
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
