/*
 * Declares the popup for one gym item, whose elements are filled by Refresh and whose button leads
 * to OnTapConfirm.
 */
#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/gym/GymBoughtItem.h"
#include "client/gym/views/GymItemUpgradeValueChange.h"
#include "client/gym/views/ItemView.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// An item's next tier: its values, upgrade time and price.
class GymItemUpgradePopup : public PopupOf<GymItemPointer> {
public:
    void Refresh() override;
    // Leaves the button disabled until a Refresh finds a next tier.
    void OnTapConfirm();

    DESCRIBED(GymItemUpgradePopup)

private:
    Ref<ItemView> portrait;
    Ref<ui::Label> descriptionLabel;
    Ref<ui::Label> upgradeTimeLabel;
    // This row and the four below disappear one by one: Set hides a row whose values are equal,
    // and Refresh hides those that don't apply.
    Ref<GymItemUpgradeValueChange> generationPowerElement;
    Ref<GymItemUpgradeValueChange> prestigeGainElement;
    Ref<GymItemUpgradeValueChange> prestigeCapElement;
    Ref<GymItemUpgradeValueChange> trainingSpeedElement;
    Ref<GymItemUpgradeValueChange> maxSkillpointsElement;
    Ref<MultiCurrencyDisplay> priceDisplay;
    Ref<ui::Button> upgradeButton;
};

}
