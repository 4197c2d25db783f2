#pragma once

#include "client/shop/views/IAPStoreScreen.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class ProgressBar;
}

// A pack of the vault. Where it can be had piece by piece, its path opens, also when it is bought.
class OneTimePurchaseElement : public IAPStoreElement {
public:
    void OnTap() override;

    DESCRIBED(OneTimePurchaseElement)
};

// The chest that keys open, and how many of them there are.
class BonusOTPChestPresentation : public Component {
public:
    void RefreshProgress();
    void OnTap();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(BonusOTPChestPresentation)

private:
    void HandleKeys(std::int64_t) { RefreshProgress(); }
    void Open();
    void HandleOpened();

    std::vector<Ref<ui::Sprite>> keySprites;
    std::size_t keysToCome = 0; // with what is offered beside it
    Ref<ui::ProgressBar> bar;
    Ref<SceneObject> fullBarFX; // behind the chest that can be opened, and round its panel:
    Ref<SceneObject> spark;
};

// The vault: packs that can be bought once, the chest of their keys, and for a while a fighter who comes along.
class OneTimePurchaseScreen : public IAPStoreScreen {
public:
    DESCRIBED(OneTimePurchaseScreen)

protected:
    void Populate() override;

private:
    void SetBonusFighterOfferVisibility();

    Ref<SceneObject> bonusFighterOffer;
    Ref<RealtimeTimer> offerTimer;
};

}
