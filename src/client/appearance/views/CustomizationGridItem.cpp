#include "client/appearance/views/CustomizationGridItem.h"

#include "base/core/Texts.h"
#include "client/appearance/views/CustomizationScreen.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "texts/Fighters.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CustomizationGridItem, Component) {
    FIELDS(picture, sign, amount, worn, before, shine, buy);
    HANDLERS(Press, OnBuyTap);
}

DESCRIBE(CustomizationGridRow, ui::ListRow) {
    FIELDS(heading, items);
}

DESCRIBE(HairColorItem, ui::ListRow) {
    FIELDS(patch, worn, mix);
}

void CustomizationGridItem::Show(const WardrobeItem& item) {
    const AssetEntry& asset = *item.asset;
    worn->SetActive(item.isWorn);
    before->SetActive(item.wasWorn);
    shine->SetActive(item.isNew);
    amount->SetColor(ui::Ink::Named(item.isWorn ? "ground" : "text"));
    const std::int32_t vip = item.isUnlocked ? 0 : GetVIPLevelForAssetID(asset.Id);
    const ItemIdCounts price = item.isUnlocked ? ItemIdCounts() : asset.TotalPrice();
    sign->SetSpriteName(vip > 0         ? "Locked"
                        : price.empty() ? ""
                                        : CurrencyTypeIconHelper::GetSpriteName(price.front().CurrencyType()));
    amount->SetText(vip > 0         ? Texts::Get("Game/VIP/VIPLevel" + std::to_string(vip))
                    : price.empty() ? std::string()
                                    : GlobalizationServiceFormatter::NumberToString(price.front().Count));
    buy->SetActive(item.isWorn && (vip > 0 || !price.empty()));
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
    heading->SetText(line.items.front().isUnlocked ? Screens_CharacterCustomization::Unlocked
                                                   : Screens_CharacterCustomization::Obtainable);
    for (std::size_t i = 0; i < items.size(); ++i) {
        items[i]->Object().SetActive(i < line.items.size());
        if (i < line.items.size()) items[i]->Show(line.items[i]);
    }
}

void HairColorItem::Fill(const HairColorChoice& choice) {
    patch->SetColor(choice.color);
    worn->SetActive(choice.isWorn && !choice.isMixed);
    mix->SetActive(choice.isMixed);
}

}
