/*
 * Fills one entry of a bundle with either a currency amount or an asset, and plays its appearance.
 * A currency is complete at once, while an asset waits for its icon, and both paths end in Finish,
 * which colours the edge and puts the tweens in their starting state. Each Init empties the fields
 * that the other kind uses, because the same object can be filled again.
 */
#include "client/widgets/PackageContentListItem.h"

#include "base/engine/Texture.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Picture.h"
#include "base/ui/Sprite.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/RewardUIHelper.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

std::string CountText(std::int32_t amount) {
    return GlobalizationServiceFormatter::NumberToString(amount);
}

}

DESCRIBE(PackageContentListItem, Component) {
    FIELDS(currencyPicture, contentThumbnailTexture, contentNameLabel, garmentName, bonusLabel, rarityEdge, tweens);
}

void PackageContentListItem::InitCurrency(std::shared_ptr<CurrencyData> currency, bool startVisible) {
    OriginalCurrency = std::move(currency);
    // With no asset expected, an icon still loading for an earlier item is ignored by HandleIcon.
    asset = 0;
    contentThumbnailTexture->SetTexture(nullptr);
    const CurrencyType type = OriginalCurrency->CurrencyType;
    currencyPicture->SetSpriteName(CurrencyTypeIconHelper::GetPictureName(type));
    contentNameLabel->SetText(CountText(OriginalCurrency->Count()));
    garmentName->SetText({});
    Finish(startVisible, RewardUIHelper::GetRarityForCurrency(type));
}

void PackageContentListItem::InitAsset(std::int32_t assetID, bool startVisible) {
    asset = assetID;
    startsVisible = startVisible;
    OriginalCurrency.reset();
    currencyPicture->SetSpriteName({});
    contentNameLabel->SetText({});
    garmentName->SetText(ui::Markup::Escape(Util::GetLocalizedFullDescriptionForAsset(assetID)));
    AssetsDatabase::GetAssetIcon(assetID, {this, &PackageContentListItem::HandleIcon});
}

void PackageContentListItem::HandleIcon(std::int32_t assetID, const std::shared_ptr<Texture>& icon) {
    // Icons may arrive after the entry was filled with something else, so only the one asked for
    // last is used.
    if (assetID != asset) return;
    contentThumbnailTexture->SetTexture(icon);
    Finish(startsVisible, RewardUIHelper::GetRarityForCosmetics());
}

void PackageContentListItem::Finish(bool startVisible, RewardRarity rarity) {
    // Only the hue comes from the rarity; the edge keeps the alpha it already has.
    rarityEdge->SetColor(RewardUIHelper::GetBackgroundEdgeColor(rarity).WithAlpha(rarityEdge->Alpha()));
    tweens->ResetAll(ui::Tweeners::All, startVisible);
}

void PackageContentListItem::Pop() {
    startsVisible = true; // its picture may still be loading
    if (HasBonus())
        StartRoutine(PopWithBonus());
    else
        tweens->TweenAllForward();
}

void PackageContentListItem::Dissolve() {
    // An icon that arrives after this must leave the entry invisible, so Finish has to reset to
    // the hidden state.
    startsVisible = false;
    tweens->TweenAllReverse();
}

// Needs HasBonus, since it reads the bonus unchecked. With 100 and a bonus of 20, the entry
// appears as 100 beside the increase of 20, and after 0.6 seconds the amount becomes 120.
Routine PackageContentListItem::PopWithBonus() {
    tweens->TweenAllForward();
    bonusLabel->SetText(Game_Common::UnitIncrease(CountText(*OriginalCurrency->Bonus)));
    bonusLabel->Object().SetActive(true);
    co_await Seconds(0.6);
    contentNameLabel->SetText(CountText(OriginalCurrency->Count() + *OriginalCurrency->Bonus));
    bonusLabel->Object().SetActive(false);
}

}
