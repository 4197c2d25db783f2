#include "client/widgets/BundleContentScreen.h"

#include "base/core/Text.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "texts/Common.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

bool CostsCurrency(const BundleContent& bundle) {
    return bundle.price && bundle.price->Count > 0;
}

std::string ButtonText(const BundleContent& bundle) {
    if (CostsCurrency(bundle)) return Screens_Popup::confirm;
    return Text::IsBlank(bundle.storePrice) ? std::string(Game_Common::claim) : bundle.storePrice;
}

}

DESCRIBE(BundleContentScreen, PopupPanel) {
    FIELDS(selectedDealItemLabel, actionDescriptionLabel, headerSprite, contentDisplay, BuyButton,
           ingameCurrencyPriceDisplay, processing);
    HANDLERS(ConfirmPressed);
}

void BundleContentScreen::Refresh() {
    const BundleContent& bundle = Subject();
    confirmButtonOnCooldown = false;
    processing->SetActive(false);
    selectedDealItemLabel->SetText(bundle.name);
    actionDescriptionLabel->SetText(Text::IsBlank(bundle.actionDescription)
                                        ? std::string(Screens_Popup_SpecialDeals::BundleGetsYou)
                                        : bundle.actionDescription);
    headerSprite->SetSpriteName(bundle.headerSprite);
    contentDisplay->ShowContent(bundle.assetIDs, bundle.currencies);

    ingameCurrencyPriceDisplay->Object().SetActive(CostsCurrency(bundle));
    if (CostsCurrency(bundle)) {
        ingameCurrencyPriceDisplay->Init(*bundle.price);
        ingameCurrencyPriceDisplay->ValidateAmountAgainstUserCurrencies();
    }
    BuyButton->Object().SetActive(static_cast<bool>(bundle.onConfirm));
    BuyButton->Object().GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(ButtonText(bundle));
}

void BundleContentScreen::ConfirmPressed() {
    if (confirmButtonOnCooldown) return;
    if (CostsCurrency(Subject()) && !UserController::UserEconomy().CheckIfCanBuyWithPopup(*Subject().price)) return;
    confirmButtonOnCooldown = true;
    processing->SetActive(true);
    Subject().onConfirm(Subject().iapID);
}

}
