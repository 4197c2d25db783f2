#pragma once

#include "client/shop/widgets/IAPStoreElement.h"

namespace tolvex {

class RealtimeTimer;

// The price and contents of the pass; the caller handles the purchase.
struct FightPassOffer {
    IAPPointer iap; // null while the pass isn't for sale
    Delegate<const IAPPointer&> onBuy;
};

// The pass that unlocks the second row of rewards for a season. In the shop it also shows information about the season.
class EliteFightPassDisplay : public IAPStoreElement {
public:
    // The pass that is currently for sale; null for none.
    static IAPPointer FindProduct();

    void Started() override;
    void OnViewContents(); // opens the reward track, with a summary while the pass can be bought

    DESCRIBED(EliteFightPassDisplay)

protected:
    void InitializeUI() override;

private:
    void ShowSeason();

    Ref<SceneObject> buyElitePassSection;
    Ref<SceneObject> alreadyBoughtOverlay;
    Ref<RealtimeTimer> seasonEnd;
    Ref<ui::Label> seasonNumber;
};

}
