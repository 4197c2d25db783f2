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

// Trains a fighter's mental abilities: shows what the next level of the chosen one adds and costs, and sells the points
// for it.
class MentalTrainingScreen : public ScreenOf<FighterVisit> {
public:
    // Shows the best fighter if none is given.
    void SetSubject(const tolvex::Subject& given) override;
    void Init() override;
    void RefreshScreen() override;
    void Shown() override;
    void Hidden() override;

    void Upgrade();
    void ResetFighterMentalTrainingPoints();
    void OnBuyFocusPointButton();

    DESCRIBED(MentalTrainingScreen)

private:
    const FighterPointer& Fighter() const { return Subject().fighter; }
    bool IsGladiator() const { return Subject().kind == InfoBundleType::GLADIATOR; } // gladiators pay only with serum
    bool IsOnlyLookedAt() const { return Subject().kind == InfoBundleType::TVT; }    // read only: a member of the team
    std::int32_t LevelAfter() const;
    void Load();
    void HandleLoaded(bool success);
    void ShowPrices();
    void HandlePurchase();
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
    std::optional<ItemIdCounts> PriceOf(std::int32_t ability) const; // of the next level
    bool HasFreeReset() const;

    std::int32_t chosen = 0;
    std::weak_ptr<const void> busy; // alive while an upgrade or a reset is running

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
    Ref<SceneObject> buy; // buys more focus points
    Ref<ui::Label> purchasesLeft;
    Ref<RealtimeTimer> purchasesTimer;
    Ref<SceneObject> reset;
    Ref<RealtimeTimer> resetTimer;
};

}
