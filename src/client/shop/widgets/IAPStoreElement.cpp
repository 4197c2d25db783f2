/*
 * Draws one shop product from the parts its template has and keeps it up to date. Init stores the
 * callback and texts, subscribes to the product and runs InitializeUI, which fills the parts in
 * turn and gives the purchase button a delegate back to itself. After that, a change of the
 * product or the end of the unlocking countdown redraws the whole element. Clothing icons arrive
 * separately through ShowClothing. Drawing needs a product, although following and tapping accept
 * null.
 */
#include "client/shop/widgets/IAPStoreElement.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Picture.h"
#include "base/ui/Sprite.h"
#include "base/ui/Tween.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/shop/widgets/PurchaseButton.h"
#include "client/shop/widgets/SpecialDealStar.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "texts/Common.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(IAPStoreElement, Component) {
    FIELDS(graphic);
    // A template may lack these, and they are then null, so code that touches one must check it
    // first.
    OPTIONAL_FIELDS(nameLabel, descriptionLabel, purchaseLimitLabel, timeLeftTimer, whatYouGetLabel, portraitSprite,
                    clothing, ground, contentDisplay, star, popular, vipPointsLabel);
    FIELDS(buy);
    OPTIONAL_FIELDS(deniedShakeTweener);
    HANDLERS(OnTap);
}

namespace {

// Deals with a limit that is reset for the next day, week, month or holiday.
bool IsSpecialDeal(const IAPData& iap) {
    return iap.Type() == IapType::SpecialDeal || iap.Type() == IapType::Holiday;
}

}

// May be called again to reuse the element for another product. The texts and the product must be
// set before InitializeUI, which reads both.
void IAPStoreElement::Init(const IAPPointer& iapData, const Delegate<const IAPPointer&>& onTapCallback,
                           Words otherWords) {
    onTap = onTapCallback;
    words = std::move(otherWords);
    Follow(iapData);
    InitializeUI();
}

void IAPStoreElement::Follow(const IAPPointer& iapData) {
    // Built from the same object and method for removal and adding, so the old product no longer
    // redraws this element, and passing the same product twice leaves one subscription.
    const Delegate<IAPData&> changed(this, &IAPStoreElement::HandleUpdate);
    if (iap) iap->OnUpdate -= changed;
    iap = iapData;
    if (iap) iap->OnUpdate += changed;
}

void IAPStoreElement::OnTap() {
    if (iap && iap->CanBePurchased() && iap->ReadyToBuy())
        onTap(iap);
    else
        Shake();
}

void IAPStoreElement::Shake() {
    if (!deniedShakeTweener) return;
    deniedShakeTweener->ResetToBeginning();
    deniedShakeTweener->PlayForward();
}

void IAPStoreElement::InitializeUI() {
    if (nameLabel) nameLabel->SetText(ui::Markup::Escape(words.name.empty() ? iap->Name() : words.name));
    if (descriptionLabel) {
        const std::string description = words.description.empty() ? iap->Description() : words.description;
        // A hint about when the product is useful wins over both its own description and the
        // replacement in words.
        const std::string whenUseful = iap->WhenUseful();
        descriptionLabel->SetText(ui::Markup::Escape(whenUseful.empty() ? description : whenUseful));
    }
    if (const auto color = Color::FromText(iap->Row().ColorCode); ground && color)
        ground->SetGradient(*color, Lerp(*color, Color{0, 0, 0, 1}, 0.75F));
    if (star)
        star->Init(iap->AnyPurchasesRemaining() ? iap->Row().DiscountType : IapDiscountType::None,
                   iap->Row().DiscountValue);
    if (popular) popular->SetActive(iap->Row().IsPopular);
    ShowPicture();
    ShowContents();
    ShowLimit();
    ShowTimeLeft();
    buy->Show(*iap, words.price, {this, &IAPStoreElement::InitializeUI});
}

void IAPStoreElement::ShowPicture() {
    if (portraitSprite) portraitSprite->SetSpriteName(iap->GetIAPGraphic(graphic));
    // Goes back to the portrait first, since a reused element could otherwise show the former
    // product's clothing until the new icon arrives.
    ShowClothing(0, nullptr);
    if (clothing && iap->ContainsAssetsOnPurchase())
        AssetsDatabase::GetAssetIcon(iap->ContainedAssets().front(), {this, &IAPStoreElement::ShowClothing});
}

void IAPStoreElement::ShowLimit() {
    if (!purchaseLimitLabel) return;
    purchaseLimitLabel->Object().SetActive(IsSpecialDeal(*iap) && iap->AnyPurchasesRemaining());
    const std::string taken =
        Game_Common::Unit1OutOfUnit2(std::to_string(iap->BoughtAmount()), std::to_string(iap->PurchaseLimit()));
    purchaseLimitLabel->SetText(iap->IsFree() ? Screens_IAPStore_SpecialDeals::FreeDealPurchaseLimit(taken)
                                              : Screens_IAPStore_SpecialDeals::PurchaseLimit(taken));
}

void IAPStoreElement::ShowTimeLeft() {
    if (!timeLeftTimer) return;
    // Products of other kinds reach the last branch, which also clears a countdown left from an
    // earlier product.
    if (iap->Type() == IapType::Holiday)
        timeLeftTimer->StartupNewCountdown(iap->NextReset, Screens_IAPStore::TimeLeft);
    else if (iap->Type() == IapType::SpecialDeal && iap->ContainsAssetsOnPurchase())
        timeLeftTimer->StartupNewCountdown(iap->Row().GetMostRecentInstanceEnd(),
                                           Screens_IAPStore_SpecialDeals::AvaliableFor);
    else
        timeLeftTimer->ClearAndHide();
}

// The portrait is shown until the icon is loaded.
void IAPStoreElement::ShowClothing(std::int32_t asset, const std::shared_ptr<Texture>& icon) {
    // An icon can arrive after the element has moved to another product. If asset 12 was requested
    // and the product now starts with 15, the icon for 12 is not drawn.
    const bool isWorn = icon && iap->ContainsAssetsOnPurchase() && iap->ContainedAssets().front() == asset;
    if (clothing) clothing->Object().SetActive(isWorn);
    // clothing is set here, because ShowPicture requests an icon only if it exists.
    if (isWorn) clothing->SetTexture(icon);
    if (portraitSprite) portraitSprite->Object().SetActive(!isWorn);
}

void IAPStoreElement::ShowContents() {
    ItemIdCounts contents = iap->ContainedCurrencies();
    // VIP points have their own label, so they mustn't count as contents below: 500 of one
    // currency plus 20 points is still a single amount.
    std::erase_if(contents, [](const ItemIdCount& item) { return item.CurrencyType() == CurrencyType::VipPoints; });
    const std::int32_t points = iap->AnyPurchasesRemaining() ? iap->CountOf(CurrencyType::VipPoints) : 0;
    if (vipPointsLabel) {
        vipPointsLabel->Object().SetActive(points > 0);
        vipPointsLabel->Init(ItemIdCount(CurrencyType::VipPoints, points));
    }
    std::vector<std::int32_t> assets = iap->ContainedAssets();
    if (clothing && !assets.empty()) assets.erase(assets.begin()); // the first one is shown in large
    // A small card shows a single amount as a number below the product's picture.
    const bool isOneAmount = contents.size() == 1 && assets.empty();
    // With one currency of 500 and no assets left, the label shows 500 and contentDisplay is
    // hidden. With two currencies the label gives way to contentDisplay, unless the template has
    // none; then it shows the first amount.
    if (whatYouGetLabel) {
        whatYouGetLabel->Object().SetActive(isOneAmount || !contentDisplay);
        whatYouGetLabel->SetText(
            contents.empty() ? "" : GlobalizationServiceFormatter::NumberToString(contents.front().Count));
    }
    if (!contentDisplay) return;
    contentDisplay->Object().SetActive(!whatYouGetLabel || !isOneAmount);
    contentDisplay->ShowContent(assets, CurrencyDataCollection::Create(contents));
    const bool isSoldOut = IsSpecialDeal(*iap) && !iap->AnyPurchasesRemaining();
    contentDisplay->GetComponent<ui::Area>()->SetAlpha(isSoldOut ? 0.5F : 1);
}

}
