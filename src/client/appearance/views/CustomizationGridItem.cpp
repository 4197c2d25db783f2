/*
 * Fills the rows of the wardrobe grid and of the hair colours. A grid row gives each of its cells
 * one asset; the cell chooses the sign and text for its price and remembers the id in `shown`.
 * Taps on the cell pass that id to the CustomizationScreen above it in the scene, and do nothing
 * if there is none.
 */
#include "client/appearance/views/CustomizationGridItem.h"

#include "client/appearance/views/CustomizationScreen.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/vip/VIPController.h"
#include "client/vip/widgets/VIPLevelBadge.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "texts/Common.h"
#include "texts/Fighters.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CustomizationGridItem, Component) {
    FIELDS(picture, sign, amount, worn, before, shine, buy, vipLevelBadge);
    HANDLERS(Press, OnBuyTap);
}

DESCRIBE(CustomizationGridRow, ui::ListRow) {
    FIELDS(heading, items);
}

namespace {

// As seen by the eye: green is brighter than red, and red than blue.
bool IsBright(Color color) {
    // The weights add up to 1. Pure green gives 0.59 and just counts as dark, yellow gives 0.89
    // and counts as bright.
    return 0.3F * color.r + 0.59F * color.g + 0.11F * color.b > 0.6F;
}

}

DESCRIBE(HairColorItem, ui::ListRow) {
    FIELDS(patch, sign);
}

void CustomizationGridItem::Show(const WardrobeItem& item) {
    const AssetEntry& asset = *item.asset;
    worn->SetActive(item.isWorn);
    before->SetActive(item.wasWorn);
    shine->SetActive(item.isNew);
    amount->SetColor(ui::Ink::Named(item.isWorn ? "ground" : "text"));
    const std::int32_t vip = VIPController::GetVIPLevelForAssetID(asset.Id);
    // Assets that are unlocked or belong to a VIP level have no price here, which leads to the
    // second branch or to a blank sign and text.
    const ItemIdCounts price = item.isUnlocked || vip > 0 ? ItemIdCounts() : asset.TotalPrice();
    std::string icon, cost;
    if (!price.empty()) {
        icon = CurrencyTypeIconHelper::GetSpriteName(price.front().CurrencyType());
        // The cell has room for one currency, so it shows the first part of the price.
        cost = GlobalizationServiceFormatter::NumberToString(price.front().Count);
    } else if (!item.isUnlocked && vip > 0) {
        // For an asset of VIP level 3, a player at level 2 sees the lock and the VIP text, and one
        // at level 3 sees the claim text without a sign.
        const bool isReached = VIPController::GetUserVIPLevel() >= vip;
        icon = isReached ? "" : "Locked";
        cost = isReached ? Game_Common::claim : Screens_Titles::VIP;
    }
    sign->SetSpriteName(icon);
    amount->SetText(cost);
    vipLevelBadge->Init(vip);
    // Depends on the text and not on the price, so the button also appears for a worn VIP asset
    // that isn't unlocked.
    buy->SetActive(item.isWorn && !cost.empty());
    shown = asset.Id;
    picture->Show(asset.AssetType, asset.Id, item.wearer);
}

void CustomizationGridItem::Press() {
    if (auto* const screen = Object().GetComponentInParent<CustomizationScreen>()) screen->OnItemTap(shown);
}

void CustomizationGridItem::OnBuyTap() {
    if (auto* const screen = Object().GetComponentInParent<CustomizationScreen>()) screen->OnGridBuy(shown);
}

void CustomizationGridRow::Fill(const WardrobeLine& line) {
    heading->Object().SetActive(line.isFirst);
    // The first item speaks for the whole row, because a row is either all owned or not at all.
    // The row must not be empty.
    heading->SetText(line.items.front().isUnlocked ? Screens_CharacterCustomization::Unlocked
                                                   : Screens_CharacterCustomization::Obtainable);
    // A row may have fewer assets than cells; the cells left over are hidden and keep their old
    // content.
    for (std::size_t i = 0; i < items.size(); ++i) {
        items[i]->Object().SetActive(i < line.items.size());
        if (i < line.items.size()) items[i]->Show(line.items[i]);
    }
}

void HairColorItem::Fill(const HairColorChoice& choice) {
    patch->SetColor(choice.color);
    // A worn colour shows the check even if it is also the mixed one.
    sign->SetSpriteName(choice.isWorn ? "Check" : choice.isMixed ? "Plus" : "");
    sign->SetColor(ui::Ink::Named(IsBright(choice.color) ? "onAccent" : "text"));
}

}
