#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/shop/offers/OfferData.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Label;
class Sprite;
}

// An offer as a popup. It stays open during the payment and closes after the purchase.
class DealPopup : public PopupOf<OfferPointer> {
public:
    void Refresh() override;
    void Shown() override;
    void Hidden() override;
    // Does nothing during the payment.
    void CloseOnBackButton() override;

    DESCRIBED(DealPopup)

protected:
    virtual void OnBuyPressed(const IAPPointer& iap);
    virtual void OnPurchaseComplete() { CloseOnBackButton(); }
    virtual std::string TimePrefix() const;
    // The button's text; empty for the price.
    virtual std::string ButtonText() const { return {}; }
    // The product's description; empty for the offer's own text.
    virtual std::string ProductText() const { return {}; }

private:
    void HandlePurchased(const IAPPointer& iap);
    void HandleFailed(const IAPPointer& iap, VekPurchaseFailureReason);
    void HandleStatus(const IAPPointer& iap);

    bool spamlock = false;
};

// For special deals, level-up deals, and the offer that leads to the holiday packages.
class SpecialDealPopup : public DealPopup {
public:
    DESCRIBED(SpecialDealPopup)

protected:
    std::string ButtonText() const override;
    void OnBuyPressed(const IAPPointer& iap) override;
};

// For temporary discounts and popular deals.
class DealsPackPopup : public DealPopup {
public:
    DESCRIBED(DealsPackPopup)

protected:
    std::string TimePrefix() const override;
};

// For an offer by a character of the manager's journey.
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

// For a pack of the vault: its key counts towards a chest, and for a while the pack includes a fighter.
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
