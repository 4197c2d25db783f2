#include "client/devtools/actions/TestActions.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/ui/VekInput.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/shop/IAPData.h"

namespace tolvex {

void TABuyProduct::Begin() {
    IAPController& store = IAPController::Get();
    const IAPPointer product = store.GetIAPById(iapID);
    if (!product) {
        Log::e("There is no product " + std::to_string(iapID));
        return FinishExecution();
    }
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

void TAPurchaseInitialize::Begin() {
    if (IAPController::Get().IsStoreReady()) {
        Log::i("Store does not need to initialize. It's ready now", LogGroup::Tests);
        return FinishExecution();
    }
    IAPController::Get().OnStoreStatusChange += {this, &TAPurchaseInitialize::HandleStatus};
}

void TAPurchaseInitialize::End() {
    IAPController::Get().OnStoreStatusChange -= {this, &TAPurchaseInitialize::HandleStatus};
}

void TAPurchaseInitialize::HandleStatus(IAPStoreStatus status) {
    const bool isReady = status == IAPStoreStatus::Ready || status == IAPStoreStatus::ReadyFree;
    if (!isReady) {
        Log::e("Store got wrong status: " + Enumeration::Name(status));
        return;
    }
    Log::i("Store is ready: " + Enumeration::Name(status), LogGroup::Tests);
    FinishExecution();
}

void TAAuthenticationLogin::Begin() {
    const auto finish = [this](bool succeeded) {
        Log::i("Logged in " + Enumeration::Name(loginInfoKind) + " with result: " + (succeeded ? "True" : "False"),
               LogGroup::Tests);
        FinishExecution();
    };
    CredentialsManager::Login(loginInfoKind, {this, finish}, false);
}

void TAAuthenticationLogout::Begin() {
    CredentialsManager::LogOut(loginInfoKind, false);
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
    const auto touch = VekInput::isSimulating() ? std::nullopt : VekInput::GetTouch(0);
    if (!touch || touch->phase != TouchPhase::Began) return;
    for (int click = 0; click < clicksCount; ++click)
        VekInput::SimulateTouch(touch->position, static_cast<int>(touch->id), 0.01F, 0.01F);
}

void TAApplicationQuit::Begin() {
    Application::Get().Quit();
    FinishExecution();
}

}
