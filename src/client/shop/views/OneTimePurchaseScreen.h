#pragma once

#include "client/shop/views/IAPStoreScreen.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class ProgressBar;
class Pulse;
}

// A pack of the vault. If it can be claimed step by step, a tap opens its path, even after the purchase.
class OneTimePurchaseElement : public IAPStoreElement {
public:
    void OnTap() override;

    DESCRIBED(OneTimePurchaseElement)

protected:
    void InitializeUI() override;
};

// The chest that keys open, and the number of keys.
class BonusOTPChestPresentation : public Component {
public:
    void RefreshProgress();
    void OnTap();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(BonusOTPChestPresentation)

private:
    void HandleKeys(std::int64_t);
    void Open();
    void HandleOpened();

    std::vector<Ref<ui::Sprite>> keySprites;
    std::size_t keysToCome = 0; // including the keys of the packs on offer
    Ref<ui::ProgressBar> bar;
    Ref<SceneObject> fullBarFX; // effects for a chest that can be opened: behind it, and around its panel
    Ref<SceneObject> spark;
    Ref<ui::Pulse> picture;
};

// The vault: packs that can be bought once, the chest for their keys, and for a limited time a bonus fighter.
class OneTimePurchaseScreen : public IAPStoreScreen {
public:
    void Init() override;

    DESCRIBED(OneTimePurchaseScreen)

protected:
    void Populate() override;

private:
    void SetBonusFighterOfferVisibility();

    Ref<SceneObject> bonusFighterOffer;
    Ref<RealtimeTimer> offerTimer;
};

}
