/*
 * Lists the items on offer in one category and opens the details of the one that is pressed.
 * RefreshScreen hands the items to the list, whose rows are filled by ShopItemElement::Fill. A row
 * reads its guide state only while it is filled, so ShowNavigation has to refresh the list when
 * the guided items change. A press on locked equipment leads to a message about the gym it needs.
 */
#include "client/gym/views/shop/ShopEquipments.h"

#include "base/ui/Button.h"
#include "base/ui/Markup.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/ItemGSIExt.h"
#include "client/gym/ShownItem.h"
#include "client/gym/views/GymItem.h"
#include "client/gym/views/shop/ShopGuide.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemCategoriesGSI.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

#include <algorithm>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ShopEquipments, VekScreen) {
    FIELDS(items);
}

void ShopEquipments::Init() {
    VekScreen::Init();
    items->OnPressed += {this, &ShopEquipments::OnClickItem};
    if (Subject() == ItemCategory::Misc) UserPlayerPrefs::SetBool("DecorationShopSeen", true);
}

void ShopEquipments::RefreshScreen() {
    const auto category = Storage::GetGrid<ItemCategoriesGSI>()->Get(static_cast<std::uint8_t>(Subject()));
    // A category without a row in the table gets an empty title.
    ChangeCrossPanelTitle(category ? category->Name() : std::string(), Balance::IsShown);
    items->Show(ShopItem::Offered(Subject()));
}

void ShopEquipments::ShowNavigation(const NavigationStep& step) {
    // std::exchange stores the new IDs and returns the old ones, so the rows are refilled only
    // after a change. At first `led` has no value, which differs even from an empty list, so the
    // first call refreshes.
    if (std::exchange(led, step.itemIds) != step.itemIds) items->Refresh();
}

void ShopEquipments::OnClickItem(ui::ListRow& row) {
    ShopGuide::CompleteStep(ShopGuide::ChooseItem);
    const ShopItem item = items->EntryAt<ShopItem>(row.Index());
    if (!ShopItem::IsEquipmentLocked(*item.Row))
        ScreensManager::Instance().Open(Screens::Shop_Item_GymItemInfo, ShownItem{item.ItemID});
    else
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::HigherGymForRings(ShopItem::RingTier()));
}

DESCRIBE(ShopItemElement, ui::ListRow) {
    FIELDS(icon, itemName, about, trainingTypes, moreTypes, decorationFacts, gridSizeLabel, generationPowerLabel,
           priceDisplay, ownedAmountLabel, tierStars, lockedPart, gymTierStars, free, next);
}

void ShopItemElement::Fill(const ShopItem& item) {
    icon->Show(item.ItemID);
    itemName->SetText(ui::Markup::Escape(item.Row->DisplayName()));
    const std::string whyUseless = ShopGuide::WhyUseless(*item.Row);
    // The first match wins: a reason why the item is useless hides its subcategory or time
    // reduction. A TrainingTimeReduce of 25 reaches the formatter as 0.25.
    if (!whyUseless.empty())
        about->SetText(whyUseless);
    else if (item.Row->IsDecoration)
        about->SetText(ItemGSIExt::GetLocalizedSubCategory(*item.Row));
    else if (item.Row->IsPremiumEquipment())
        about->SetText(Screens_Shop::TrainingTimeReduction(
            GlobalizationServiceFormatter::PercentToString(item.Row->TrainingTimeReduce / 100.0)));
    else
        about->SetText({});
    const auto& skills = item.Row->TrainingTypeIds;
    for (std::size_t i = 0; i < trainingTypes.size(); ++i) {
        trainingTypes[i]->Object().SetActive(i < skills.size());
        if (i < skills.size()) trainingTypes[i]->SetSpriteName("skills_icon_" + std::to_string(skills[i]));
    }
    // Subtracting the smaller size keeps the unsigned result from wrapping around. With 3 sprites,
    // 5 skills give 5 - 3 = 2 more, and 2 skills give 2 - 2 = 0, which leaves the label empty.
    const std::size_t more = skills.size() - std::min(skills.size(), trainingTypes.size());
    moreTypes->SetText(more > 0 ? std::string(Game_Common::UnitIncrease(more)) : std::string());
    const GridArea area = GymItem::SizeOf(item.ItemID);
    decorationFacts->SetActive(item.Row->IsDecoration);
    gridSizeLabel->SetText(Game_Common::Unit1xUnit2(area.width, area.height));
    generationPowerLabel->SetText(
        GlobalizationServiceFormatter::NumberToString(ItemGSIExt::GetItemGenerationPower(*item.Row)));
    // The navigation belongs to the screen, so the row must sit below a VekScreen when it is
    // filled.
    const ShopGuide guide = ShopGuide::ToItem(*Object().GetComponentInParent<VekScreen>(), item.ItemID);
    GetComponent<ui::Button>()->SetInteractable(!guide.IsShut);
    next->SetActive(guide.IsNext);
    free->SetActive(guide.IsFree);
    priceDisplay->Object().SetActive(!guide.IsFree);
    priceDisplay->Init(ItemGSIExt::GetItemPrice(*item.Row));
    priceDisplay->ValidateAmountAgainstUserCurrencies();
    const int owned = ShopItem::CountOwned(*item.Row);
    ownedAmountLabel->SetText(owned > 0 ? std::string(Screens_Shop::OwnedAmount(owned)) : std::string());
    const bool hasTiers = !item.Row->IsDecoration && Storage::GetGrid<ItemGSI>()->MoreThanOneItemInGroup(*item.Row);
    // Zero for decorations and for items that are alone in their group.
    tierStars->Set(hasTiers ? item.Row->Tier : 0);
    const bool isLocked = ShopItem::IsEquipmentLocked(*item.Row);
    lockedPart->SetActive(isLocked);
    if (isLocked) gymTierStars->ShowGymTier(static_cast<std::uint8_t>(ShopItem::RingTier()));
}

}
