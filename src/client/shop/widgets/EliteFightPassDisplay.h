#pragma once

#include "client/shop/widgets/IAPStoreElement.h"

namespace tolvex {

class RealtimeTimer;

// The pass that opens the second row of rewards for a season. In the shop it also tells of the season.
class EliteFightPassDisplay : public IAPStoreElement {
public:
    // The one that is for sale; null for none.
    static IAPPointer FindProduct();

    void Started() override;
    void OnViewContents();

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
