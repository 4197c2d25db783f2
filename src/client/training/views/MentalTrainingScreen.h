#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// Trains a fighter's mind: his abilities, what the next level of the chosen one adds and costs, and the points for it.
class MentalTrainingScreen : public ScreenOf<FighterVisit> {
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
    const FighterPointer& Fighter() const { return Subject().fighter; }
    bool IsGladiator() const { return Subject().kind == InfoBundleType::GLADIATOR; } // he learns for serum alone
    bool IsOnlyLookedAt() const { return Subject().kind == InfoBundleType::TVT; }    // one of the player's team
    std::int32_t LevelAfter() const;
    void HandleLoaded(bool success);
    void HandleMoney(std::int64_t before);
    void ShowAbilities();
    void ShowChosen();
    void ShowPurchases();
    void ShowReset();
    void Choose(ui::ListRow& row);

    void SendUpgrade();
    void SendReset();
    void HandleReset(const CurrencyDataCollection& refund);
    void GetResources();
    void BuyFocusPoints();

    std::int32_t Level(std::int32_t ability) const;
    std::int32_t Cap(std::int32_t ability) const;
    std::optional<ItemIdCounts> PriceOf(std::int32_t ability) const; // of its next level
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
    Ref<SceneObject> buy; // more focus points
    Ref<ui::Label> purchasesLeft;
    Ref<RealtimeTimer> purchasesTimer;
    Ref<SceneObject> reset;
    Ref<RealtimeTimer> resetTimer;
};

}
