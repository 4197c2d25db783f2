#include "client/appearance/views/CustomizationGridItem.h"

#include "base/core/Texts.h"
#include "client/appearance/views/CustomizationScreen.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/CurrencyTypeIconHelper.h"

namespace tolvex {

DESCRIBE(CustomizationGridItem) {
    d.Base<ui::ListRow>()
        .Field("picture", &CustomizationGridItem::picture)
        .Field("sign", &CustomizationGridItem::sign)
        .Field("amount", &CustomizationGridItem::amount)
        .Field("worn", &CustomizationGridItem::worn)
        .Field("before", &CustomizationGridItem::before)
        .Field("shine", &CustomizationGridItem::shine)
        .Field("buy", &CustomizationGridItem::buy)
        .Handler("OnBuyTap", &CustomizationGridItem::OnBuyTap);
}

DESCRIBE(HairColorItem) {
    d.Base<ui::ListRow>()
        .Field("patch", &HairColorItem::patch)
        .Field("worn", &HairColorItem::worn)
        .Field("mix", &HairColorItem::mix);
}

void CustomizationGridItem::Fill(const WardrobeItem& item) {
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
    if (std::exchange(shown, asset.Id) == asset.Id) return;
    picture->SetTexture(nullptr);
    AssetsDatabase::GetAssetIcon(asset.Id, {this, [this](std::int32_t id, const std::shared_ptr<Texture>& icon) {
                                                if (id == shown) picture->SetTexture(icon);
                                            }});
}

void CustomizationGridItem::OnBuyTap() {
    if (auto* const screen = Object().GetComponentInParent<CustomizationScreen>()) screen->OnGridBuy(shown);
}

void HairColorItem::Fill(const HairColorChoice& choice) {
    patch->SetColor(choice.color);
    worn->SetActive(choice.isWorn && !choice.isMixed);
    mix->SetActive(choice.isMixed);
}

}
