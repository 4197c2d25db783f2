#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/gladiator/GladiatorController.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/tables/GladiatorStoreItemGSI.h"

namespace tolvex {

// An item for glory tokens, and how often it can still be bought.
struct GladiatorOffer {
    std::int32_t Id = 0;
    RowPointer<GladiatorStoreItemGRSI> row;
    std::int32_t purchases = 0;
};

class GladiatorStoreItem : public ui::RowOf<GladiatorOffer> {
public:
    DESCRIBED(GladiatorStoreItem)

protected:
    void Fill(const GladiatorOffer& offer) override;

private:
    Ref<ui::Sprite> picture;
    Ref<ui::Label> amount, name, purchaseCount;
    Ref<SingleCurrencyDisplay> price;
    Ref<SceneObject> soldOut;
};

// Sells items for the tokens from past seasons. Each new season adds more.
class GladiatorStoreScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;

    DESCRIBED(GladiatorStoreScreen)

private:
    void ShowGoods();
    void SetupGrid();
    void OnTimerEnd();
    void OnBuyClicked(ui::ListRow& row);
    void Buy(const GladiatorOffer& offer);

    Ref<RealtimeTimer> timer;
    Ref<MultiCurrencyDisplay> userCurrency;
    Ref<ui::ListView> storeGrid;
};

}
