#pragma once

#include "client/shop/widgets/IAPStoreElement.h"

namespace tolvex {

class RealtimeTimer;

// What the pass costs and brings; buying it is the caller's.
struct FightPassOffer {
    IAPPointer iap; // null while it is not for sale
    Delegate<const IAPPointer&> onBuy;
};

// The pass that opens the second row of rewards for a season. In the shop it also tells of the season.
class EliteFightPassDisplay : public IAPStoreElement {
public:
    // The one that is for sale; null for none.
    static IAPPointer FindProduct();

    void Started() override;
    void OnViewContents(); // on its track, and all together as long as it can be bought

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
