/*
 * Shows one ShownItem on a screen of its own and ties it to the shop guide. The widgets are held
 * as references, with the item's table row beside them. Guide() passes the screen itself to
 * ShopGuide, which reads the current navigation from it.
 */
#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/gym/ShopItem.h"
#include "client/gym/ShownItem.h"
#include "client/gym/views/ItemView.h"
#include "client/gym/views/shop/ShopGuide.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// A gym item in 3D, with its benefits and, in the shop, its price.
class ShopEquipmentItemInfo : public ScreenOf<ShownItem> {
public:
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;
    void Purchase();

    DESCRIBED(ShopEquipmentItemInfo)

private:
    void ShowOwned();
    void ShowGuide();
    // Worked out anew on each call and not stored, so it follows the lesson when a step ends while
    // the screen is open. Outside the lesson and matching quests, only IsFree can be true.
    tolvex::ShopGuide Guide() const { return ShopGuide::ToItem(*this, Subject().ItemID); }
    void ExplainPrestige();
    void Buy();
    void HandleBought();

    RowPointer<ItemGRSI> item;

    Ref<ItemView> portrait;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> descriptionLabel;
    Ref<ui::Label> usableLabel; // when a locked item can be used
    Ref<ui::Label> tierLabel;
    Ref<SceneObject> maxTierIndicator;
    Ref<ui::Label> currentlyOwnedLabel;
    Ref<SceneObject> equipmentFacts;
    Ref<ui::Label> maxSkillpointsLabel;
    Ref<ui::Label> timeReductionLabel;
    Ref<ui::Label> prestigeGenerationRateLabel;
    Ref<ui::Label> prestigeMaxCapLabel;
    Ref<ui::Label> gridSizeLabel;
    Ref<ui::Label> generationPowerLabel;
    Ref<SceneObject> generationPower;
    Ref<ui::Label> skillNames;
    Ref<SceneObject> trains;
    Ref<SceneObject> purchaseButtonParent;
    Ref<SceneObject> cantOwnMoreIndicator;
    Ref<MultiCurrencyDisplay> priceDisplay;
    Ref<SceneObject> freeIndicator;
    Ref<ui::Button> purchase;
};

}
