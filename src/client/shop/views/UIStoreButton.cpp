/*
 * Keeps the holiday shop button in step with the game: it is visible only while a holiday runs,
 * onboarding is not running and the store is ready. Started subscribes to news of the store, the
 * events and the quests, and each of them leads to Refresh, which decides everything anew. A press
 * opens the shop at the holiday packages.
 */
#include "client/shop/views/UIStoreButton.h"

#include "base/ui/Picture.h"
#include "client/events/GameEventController.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/partners/VekAnalytics.h"
#include "client/shop/IAPController.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Shop.h"

namespace tolvex {

DESCRIBE(UIStoreButton, Component) {
    HANDLERS(Press);
}

void UIStoreButton::Started() {
    IAPController::Get().OnStoreReady += {this, &UIStoreButton::Refresh};
    GameEventController::Instance().OnGameEventsUpdated += {this, [this](const auto&) { Refresh(); }};
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
    Refresh();
}

void UIStoreButton::Refresh() {
    const auto holiday = GameEventController::Instance().GetOngoingGameEventData(GameEventType::Holiday);
    const bool isOpen = holiday && !IsOnboardingRunning() && IAPController::Get().IsStoreReady();
    Object().SetActive(isOpen);
    // Past this point holiday is not null, which the lines below rely on.
    if (!isOpen) return;
    SetButtonText(*this, holiday->gameEventStorageData().Name());
    // At zero the countdown calls Refresh again, which hides the button if no holiday is running
    // any more.
    GetComponent<RealtimeTimer>()->StartupNewCountdown(holiday->EndDate(), ScriptLocalization::Screens_IAPStore::EndsIn,
                                                       {{0, {this, &UIStoreButton::Refresh}}});
    holiday->LoadSecondaryTexture({this, &UIStoreButton::ShowPicture});
}

void UIStoreButton::ShowPicture(const std::shared_ptr<Texture>& picture) {
    // The search must include inactive objects, since a null picture switches this one off and a
    // later call has to find it again.
    auto* const place = Object().GetComponentInChildren<ui::Picture>(Inactive::Include);
    place->SetTexture(picture);
    place->Object().SetActive(picture != nullptr);
    Object().Find("icon/sign")->SetActive(!picture);
}

void UIStoreButton::Press() {
    VekAnalytics::SendUIShopEvent("MainScreenShopBankButton");
    ShopBundlesHelper::OpenShopBundleScreens(ShopTabsType::HolidayPackages);
}

}
