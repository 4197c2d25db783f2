#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/shop/offers/OfferData.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Label;
class Sprite;
}

// An offer on its stage, over the screen from which it came. It stays while he pays, and goes when he has bought it.
class DealPopup : public PopupOf<OfferPointer> {
public:
    void Refresh() override;
    void Shown() override;
    void Hidden() override;
    // Not while he pays.
    void CloseOnBackButton() override;

    DESCRIBED(DealPopup)

protected:
    virtual void OnBuyPressed(const IAPPointer& iap);
    virtual void OnPurchaseComplete() { CloseOnBackButton(); }
    virtual std::string TimePrefix() const;
    // What the button says; empty for the price.
    virtual std::string ButtonText() const { return {}; }
    // What is said of the product; empty for what the offer says.
    virtual std::string ProductText() const { return {}; }

private:
    void HandlePurchased(const IAPPointer& iap);
    void HandleFailed(const IAPPointer& iap, VekPurchaseFailureReason);
    void HandleStatus(const IAPPointer& iap);

    bool spamlock = false;
};

// Special deals, those for a fighter's new level, and a door to the packages of the holidays.
class SpecialDealPopup : public DealPopup {
public:
    DESCRIBED(SpecialDealPopup)

protected:
    std::string ButtonText() const override;
    void OnBuyPressed(const IAPPointer& iap) override;
};

// At a lower price for a while, and what most players like.
class DealsPackPopup : public DealPopup {
public:
    DESCRIBED(DealsPackPopup)

protected:
    std::string TimePrefix() const override;
};

// Somebody of the manager's journey has something for him.
class MJDealPopup : public DealPopup {
public:
    void Refresh() override;

    DESCRIBED(MJDealPopup)

protected:
    std::string ProductText() const override;
    std::string TimePrefix() const override;

private:
    Ref<ui::Sprite> characterTexture;
    Ref<ui::Label> characterDealDescription;
};

// A pack of the vault: its key opens a chest or brings it closer, and for a while a fighter comes along.
class OTPPackPopup : public DealPopup {
public:
    void Refresh() override;

    DESCRIBED(OTPPackPopup)

protected:
    void OnPurchaseComplete() override;

private:
    void ShowBonusFighter();

    Ref<ui::Label> chestDescription;
    Ref<SceneObject> bonusFighterContainer;
    Ref<RealtimeTimer> bonusFighterTimer;
};

}
