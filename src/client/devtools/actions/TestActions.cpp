/*
 * Test steps for purchases, accounts, delays, taps and quitting. Begin starts an operation, and
 * its callback usually leads to FinishExecution; steps with nothing to wait for finish inside
 * Begin. Steps that subscribe to events in Begin unsubscribe in End, which runs on finishing as
 * well as on pausing. Failures are logged and end most steps just as success does, so the
 * following actions still run.
 */
#include "client/devtools/actions/TestActions.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/ui/VekInput.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/shop/EngineIAPService.h"
#include "client/shop/IAPData.h"

#include <algorithm>

namespace tolvex {

namespace {

// Throws std::bad_cast if the registered store service is another implementation.
EngineIAPService& Store() {
    return dynamic_cast<EngineIAPService&>(Service::Get<IIAPService>());
}

// Gives the ValidationHandler the product ID for a purchase, or nullopt when the controller knows
// no such product.
std::optional<std::int32_t> IdOf(const Purchase& purchase) {
    const IAPPointer product = IAPController::Get().GetIAPByPurchase(purchase);
    return product ? std::optional(product->ID) : std::nullopt;
}

}

void TABuyProduct::Begin() {
    IAPController& store = IAPController::Get();
    const IAPPointer product = store.GetIAPById(iapID);
    if (!product) {
        Log::e("There is no product " + std::to_string(iapID));
        return FinishExecution();
    }
    // Subscribed before the purchase starts, so a result that arrives during BuyProduct is heard
    // too.
    store.OnPurchased += {this, &TABuyProduct::HandlePurchased};
    store.OnPurchaseFailed += {this, &TABuyProduct::HandleFailed};
    store.BuyProduct(product, PurchaseLocation::Undefined, ReferrerPurchasePlacement::Undefined);
}

void TABuyProduct::End() {
    IAPController::Get().OnPurchased -= {this, &TABuyProduct::HandlePurchased};
    IAPController::Get().OnPurchaseFailed -= {this, &TABuyProduct::HandleFailed};
}

void TABuyProduct::HandlePurchased(const IAPPointer&) {
    Log::i("Purchase finished: " + std::to_string(iapID), LogGroup::Tests);
    FinishExecution();
}

void TABuyProduct::HandleFailed(const IAPPointer&, VekPurchaseFailureReason reason) {
    Log::e("Product purchase failed with reason " + Enumeration::Name(reason));
    FinishExecution();
}

TAValidateReceipt::TAValidateReceipt(Purchase purchase) : purchase(std::move(purchase)), server(&IdOf) {}

void TAValidateReceipt::Begin() {
    Log::i("Sending purchase to the server for validation: " + purchase.ToString(), LogGroup::Tests);
    // A refusal ends the action as well. If the server gave no code, the log shows 0.
    const auto refused = [this](const std::string&, std::optional<std::int16_t> code) {
        Log::e("The purchase was refused with error code: " + std::to_string(code.value_or(0)));
        FinishExecution();
    };
    const auto given = [this](const std::string&) { HandleValidated(); };
    // When sending returns false, the action ends here instead of waiting for a response.
    if (!server.ValidatePurchase(purchase, {this, given}, {this, refused})) FinishExecution();
}

// Filters a copy of the store's purchases, so the store's own list stays unchanged.
std::vector<Purchase> TAConfirmPendingPurchase::Pending() {
    std::vector<Purchase> pending = Store().GetPurchases();
    std::erase_if(pending, [](const Purchase& one) { return one.purchaseStatus != PurchaseStatus::Paid; });
    return pending;
}

void TAConfirmPendingPurchase::Begin() {
    // The subscription comes before the base class sends the purchase, so it is in place whenever
    // the confirmation comes.
    Store().OnPurchased += {this, &TAConfirmPendingPurchase::HandleConfirmed};
    TAValidateReceipt::Begin();
}

void TAConfirmPendingPurchase::End() {
    Store().OnPurchased -= {this, &TAConfirmPendingPurchase::HandleConfirmed};
}

// Replaces the base class's immediate finish. After ConfirmPurchase the action goes on until
// HandleConfirmed sees this purchase; one that is no longer open would bring no new confirmation,
// so the action ends here.
void TAConfirmPendingPurchase::HandleValidated() {
    const auto& open = Store().GetPurchases();
    // The purchase was confirmed in the meantime.
    if (std::ranges::find(open, purchase) == open.end()) return FinishExecution();
    Store().ConfirmPurchase(purchase);
}

void TAConfirmPendingPurchase::HandleConfirmed(const Purchase& confirmed) {
    // The event reports confirmations of other purchases too, and they must not end this action.
    if (!(confirmed == purchase)) return;
    Log::i("Purchase confirmed " + confirmed.ToString(), LogGroup::Tests);
    FinishExecution();
}

void TAStoreShutdown::Begin() {
    Store().Disable();
    FinishExecution();
}

void TAPurchaseInitialize::Begin() {
    if (IAPController::Get().IsStoreReady()) {
        Log::i("Store does not need to initialize. It's ready now", LogGroup::Tests);
        return FinishExecution();
    }
    IAPController::Get().OnStoreStatusChange += {this, &TAPurchaseInitialize::HandleStatus};
    // Only an offline store is started. In any other state that isn't ready, the action just waits
    // for the next status change.
    if (Store().StoreStatus() == IAPStoreStatus::Offline) Store().Enable();
}

void TAPurchaseInitialize::End() {
    IAPController::Get().OnStoreStatusChange -= {this, &TAPurchaseInitialize::HandleStatus};
}

void TAPurchaseInitialize::HandleStatus(IAPStoreStatus status) {
    const bool isReady = status == IAPStoreStatus::Ready || status == IAPStoreStatus::ReadyFree;
    // Other statuses are logged as errors but don't end the action, which keeps listening until
    // Ready or ReadyFree arrives.
    if (!isReady) {
        Log::e("Store got wrong status: " + Enumeration::Name(status));
        return;
    }
    Log::i("Store is ready: " + Enumeration::Name(status), LogGroup::Tests);
    FinishExecution();
}

void TAAuthenticationLogin::Begin() {
    // A failed login finishes the action too; the result appears only in the log.
    const auto finish = [this](bool succeeded) {
        Log::i("Logged in " + Enumeration::Name(loginInfoKind) + " with result: " + (succeeded ? "True" : "False"),
               LogGroup::Tests);
        FinishExecution();
    };
    CredentialsManager::Login(loginInfoKind, {this, finish}, false);
}

void TAAuthenticationLogout::Begin() {
    CredentialsManager::LogOut(loginInfoKind, false);
    // No result of the logout is awaited here. A fixed 0.2 seconds pass before the next action
    // begins.
    Service::Get<IFrameHookService>().DelayInvoke(0.2F, {this, &TAAuthenticationLogout::FinishExecution});
}

void TADelayAction::Begin() {
    Service::Get<IFrameHookService>().DelayInvoke(waitTimeSeconds, {this, &TADelayAction::FinishExecution});
}

void TASpamClick::Begin() {
    Service::Get<IFrameHookService>().onUpdate += {this, &TASpamClick::MultiplyTap};
}

void TASpamClick::End() {
    Service::Get<IFrameHookService>().onUpdate -= {this, &TASpamClick::MultiplyTap};
}

void TASpamClick::MultiplyTap() const {
    using ui::VekInput;
    // Simulated touches are ignored. Otherwise each simulated tap would be multiplied again,
    // without end.
    const auto touch = VekInput::isSimulating() ? std::nullopt : VekInput::GetTouch(0);
    if (!touch || touch->phase != TouchPhase::Began) return;
    // These taps come on top of the tester's own: with clicksCount 3, one tap is followed by three
    // simulated ones at the same position.
    for (int click = 0; click < clicksCount; ++click)
        VekInput::SimulateTouch(touch->position, static_cast<int>(touch->id), 0.01F, 0.01F);
}

void TAApplicationQuit::Begin() {
    Application::Get().Quit();
    FinishExecution();
}

}
