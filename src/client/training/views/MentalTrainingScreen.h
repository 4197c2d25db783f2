#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// Trains a fighter's mind: his abilities, what the next level of the chosen one adds and costs, and the points for it.
class MentalTrainingScreen : public ScreenOf<FighterPointer> {
public:
    // The best one if it is told of nobody.
    void Take(const tolvex::Subject& given) override;
    void Init() override;
    void RefreshScreen() override;

    void Upgrade();
    void ResetFighterMentalTrainingPoints();
    void OnBuyFocusPointButton();

    DESCRIBED(MentalTrainingScreen)

private:
    void HandleLoaded(bool success);
    void ShowAbilities();
    void ShowChosen();
    void ShowPurchases();
    void ShowReset();
    void Choose(ui::ListRow& row);

    void SendUpgrade();
    void SendReset();
    void HandleReset(const CurrencyDataCollection& refund);
    void BuyFocusPoints();

    std::int32_t Level(std::int32_t ability) const;
    std::int32_t Cap(std::int32_t ability) const;
    std::optional<ItemIdCounts> Price() const; // of the chosen ability's next level
    bool HasFreeReset() const;

    std::int32_t chosen = 0;
    std::weak_ptr<const void> busy; // while an upgrade or a reset is under way

    Ref<FighterFigure> figure;
    Ref<ui::Label> fighterName;
    Ref<ui::ListView> abilities;
    Ref<SceneObject> nextLevel;
    Ref<ui::Label> abilityName;
    Ref<ui::Label> oldValue;
    Ref<ui::Label> newValue;
    Ref<MultiCurrencyDisplay> price;
    Ref<ui::Label> limit;
    Ref<SceneObject> upgrade;
    Ref<ui::Label> upgradeText;
    Ref<MultiCurrencyDisplay> userCurrencies;
    Ref<ui::Label> purchasesLeft;
    Ref<RealtimeTimer> purchasesTimer;
    Ref<SceneObject> reset;
    Ref<RealtimeTimer> resetTimer;
};

}
