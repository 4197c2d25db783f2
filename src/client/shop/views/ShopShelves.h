#pragma once

#include "client/shop/views/IAPStoreScreen.h"

namespace tolvex {

class MultiCurrencyDisplay;
class RealtimeTimer;

// Products with a daily payout, the fight pass, and the removal of ads.
class SubscriptionsStore : public IAPStoreScreen {
public:
    DESCRIBED(SubscriptionsStore)

protected:
    void Populate() override;
    void OnElementTapped(const IAPPointer& iap) override { BuyAtOnce(iap); }

private:
    Ref<IAPStoreElement> pass;
    Ref<IAPStoreElement> passPlus;
};

class SubscriptionElement : public IAPStoreElement {
public:
    DESCRIBED(SubscriptionElement)

protected:
    void InitializeUI() override;

private:
    Ref<ui::Label> durationLabel;
    Ref<SceneObject> days; // only for products with a daily payout
    Ref<MultiCurrencyDisplay> initialReward;
    Ref<MultiCurrencyDisplay> dailyReward;
    Ref<MultiCurrencyDisplay> totalReward;
};

// Available only during holidays.
class HolidayPackageScreen : public IAPStoreScreen {
public:
    void Init() override;

    DESCRIBED(HolidayPackageScreen)

protected:
    void Populate() override;

private:
    void ShowHoliday(bool isKnown);

    Ref<SceneObject> poster;
    Ref<ui::Picture> eventBG;
    Ref<ui::Label> eventName;
    Ref<ui::Label> eventDescription;
};

// A one-time offer for new players. Its fighter is signed with the purchase.
class StarterPackScreen : public IAPStoreScreen {
public:
    DESCRIBED(StarterPackScreen)

protected:
    void Populate() override;
    void OnElementTapped(const IAPPointer& iap) override { BuyAtOnce(iap); }

private:
    Ref<IAPStoreElement> starterPackElement;
    Ref<RealtimeTimer> offerTimer;
};

}
