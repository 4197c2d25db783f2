#pragma once

#include "base/engine/Routine.h"
#include "client/devtools/actions/TestActionService.h"
#include "client/shop/IAPController.h"
#include "client/shop/ValidationHandler.h"
#include "client/startup/CredentialsManager.h"

namespace tolvex {

// Ends when the purchase has succeeded or failed.
class TABuyProduct : public TestAction {
public:
    explicit TABuyProduct(std::int32_t iapID) : iapID(iapID) {}
    std::string Name() const override { return "TABuyProduct"; }

private:
    void Begin() override;
    void End() override;
    void HandlePurchased(const IAPPointer& iap);
    void HandleFailed(const IAPPointer& iap, VekPurchaseFailureReason reason);

    std::int32_t iapID;
};

// Sends a paid purchase to the server again, which delivers the goods if it hasn't yet. Ends with the response.
class TAValidateReceipt : public TestAction {
public:
    explicit TAValidateReceipt(Purchase purchase);
    std::string Name() const override { return "TAValidateReceipt"; }

protected:
    void Begin() override;
    virtual void HandleValidated() { FinishExecution(); }

    const Purchase purchase;

private:
    ValidationHandler server;
};

// Does the same, and then closes the order at the store. Ends when the store has confirmed this.
class TAConfirmPendingPurchase : public TAValidateReceipt {
public:
    using TAValidateReceipt::TAValidateReceipt;
    // Paid purchases that aren't delivered yet.
    static std::vector<Purchase> Pending();
    std::string Name() const override { return "TAConfirmPendingPurchase"; }

private:
    void Begin() override;
    void End() override;
    void HandleValidated() override;
    void HandleConfirmed(const Purchase& confirmed);
};

// Shuts the store down until it is started again or the next login.
class TAStoreShutdown : public TestAction {
public:
    std::string Name() const override { return "TAStoreShutdown"; }

private:
    void Begin() override;
};

// Starts the store if it is shut down. Ends when it is ready.
class TAPurchaseInitialize : public TestAction {
public:
    std::string Name() const override { return "TAPurchaseInitialize"; }

private:
    void Begin() override;
    void End() override;
    void HandleStatus(IAPStoreStatus status);
};

class TAAuthenticationLogin : public TestAction {
public:
    explicit TAAuthenticationLogin(LoginInfoKind kind) : loginInfoKind(kind) {}
    std::string Name() const override { return "TAAuthenticationLogin"; }

private:
    void Begin() override;

    LoginInfoKind loginInfoKind;
};

class TAAuthenticationLogout : public TestAction {
public:
    explicit TAAuthenticationLogout(LoginInfoKind kind) : loginInfoKind(kind) {}
    std::string Name() const override { return "TAAuthenticationLogout"; }

private:
    void Begin() override;

    LoginInfoKind loginInfoKind;
};

class TADelayAction : public TestAction {
public:
    explicit TADelayAction(float seconds = 0.2F) : waitTimeSeconds(seconds) {}
    std::string Name() const override { return "TADelayAction"; }

private:
    void Begin() override;

    float waitTimeSeconds;
};

// Turns each of the tester's taps into several, until the action is ended from outside.
class TASpamClick : public TestAction {
public:
    explicit TASpamClick(int clicks = 1) : clicksCount(clicks) {}
    std::string Name() const override { return "TASpamClick"; }

private:
    void Begin() override;
    void End() override;
    void MultiplyTap() const;

    int clicksCount;
};

class TAApplicationQuit : public TestAction {
public:
    std::string Name() const override { return "TAApplicationQuit"; }

private:
    void Begin() override;
};

}
