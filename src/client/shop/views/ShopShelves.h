#pragma once

#include "client/shop/views/IAPStoreScreen.h"

namespace tolvex {

class MultiCurrencyDisplay;

// What pays a little each day, the fight pass, and the end of advertisements.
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
    Ref<SceneObject> days; // only where something is paid each day
    Ref<MultiCurrencyDisplay> initialReward;
    Ref<MultiCurrencyDisplay> dailyReward;
    Ref<MultiCurrencyDisplay> totalReward;
};

// Only during holidays.
class HolidayPackageScreen : public IAPStoreScreen {
public:
    void Init() override;

    DESCRIBED(HolidayPackageScreen)

protected:
    void Populate() override;

private:
    void ShowHoliday(bool isKnown);
    void ShowPoster(const std::shared_ptr<Texture>& picture);

    Ref<SceneObject> poster;
    Ref<ui::Picture> eventBG;
    Ref<ui::Label> eventName;
    Ref<ui::Label> eventDescription;
};

// What a new player is offered once. Its fighter is signed when it is bought.
class StarterPackScreen : public IAPStoreScreen {
public:
    DESCRIBED(StarterPackScreen)

protected:
    void Populate() override;
    void OnElementTapped(const IAPPointer& iap) override { BuyAtOnce(iap); }

private:
    Ref<IAPStoreElement> starterPackElement;
};

}
