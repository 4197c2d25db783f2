/*
 * Offers a fresh batch of recruits for credits or for an ad view. Both handlers close the popup
 * and then pass its subject, the callback for the new candidates, on to the service.
 */
#include "client/recruiting/views/RefreshRecruitPopup.h"

#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(RefreshRecruitPopup, PopupPanel) {
    FIELDS(price, adsLeft, ad);
    HANDLERS(OnCreditTap, OnAdTap);
}

namespace {

// Looked up on each call for the player's cohort. The cast drops any fraction, so 9.9 would become
// 9, and the label and the payment check both use this same whole number.
ItemIdCount Price() {
    const float price =
        ConfigHelper::Get(ConfigTypes::refresh_recruit_fee_credits, UserController::UserCohort().OfServer());
    return {CurrencyType::Credits, static_cast<std::int32_t>(price)};
}

}

void RefreshRecruitPopup::Refresh() {
    const std::int32_t left = Service::Get<IRecruitableFighterService>().AdsViewsLeft();
    price->SetText(GlobalizationServiceFormatter::NumberToString(Price().Count));
    adsLeft->SetText(Screens_Popup_RefreshRecruitPopup::AdsLeftToday(left));
    ad->SetInteractable(left > 0);
}

void RefreshRecruitPopup::OnCreditTap() {
    Hide();
    // Payment is requested only if this check passes. Subject() is read after Hide(), so hiding
    // must leave the subject in place.
    if (UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen({Price()}))
        Service::Get<IRecruitableFighterService>().PayForNewRecruits(Subject());
}

void RefreshRecruitPopup::OnAdTap() {
    Hide();
    Service::Get<IRecruitableFighterService>().WatchAdForNewRecruits(Subject());
}

}
