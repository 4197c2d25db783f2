#pragma once

#include "base/engine/Routine.h"
#include "client/devtools/actions/TestActionService.h"
#include "client/shop/IAPController.h"
#include "client/startup/CredentialsManager.h"

namespace tolvex {

// Ends when it was bought, or when that failed.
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

// Ends when the store is ready.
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

// Makes several taps of each of the tester's, until it is ended from outside.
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
