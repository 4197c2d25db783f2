#pragma once

#include "base/ui/Button.h"
#include "base/ui/Pulse.h"
#include "base/ui/Tween.h"
#include "client/disciplines/DisciplineStoreController.h"
#include "client/disciplines/widgets/ChangedCardEffect.h"
#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/player/UserDisciplines.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// A card in the store. A bought card stays visible until the next offers.
class DisciplineStoreCard : public Component {
public:
    void Init(const DisciplinePointer& offered);
    void OnCardClicked();

    DESCRIBED(DisciplineStoreCard)

private:
    DisciplinePointer card;
    Ref<DisciplineDisplay> display;
    Ref<SceneObject> glow;
    Ref<ui::Pulse> availableScaleTweener;
    Ref<SceneObject> purchased;
};

// The cards of one rarity, which all have the same two prices.
class DisciplineStoreCardSection : public Component {
public:
    void PrepareSectionCards(DisciplineRarity rarity);

    DESCRIBED(DisciplineStoreCardSection)

private:
    std::vector<Ref<DisciplineStoreCard>> sectionCards;
    Ref<SingleCurrencyDisplay> firstCurrency;
    Ref<SingleCurrencyDisplay> secondCurrency;
};

// Sells epic and legendary cards that change every few hours, and reroll tokens.
class DisciplineStoreScreen : public VekScreen {
public:
    void RefreshScreen() override;
    void Shown() override;
    void Hidden() override;

    void OnFirstRerollButtonClicked() { BuyToken(DisciplineStoreBuyCurrencyType::First); }
    void OnSecondRerollButtonClicked() { BuyToken(DisciplineStoreBuyCurrencyType::Second); }
    void OnRefreshClicked();

    DESCRIBED(DisciplineStoreScreen)

private:
    void FollowCurrencies(bool follow);
    void NotifyCurrency(std::int64_t) { ShowStore(); }
    void BuyToken(DisciplineStoreBuyCurrencyType type);
    void Fetch();
    void HandleFetched(bool worked);
    void ShowStore();

    Ref<MultiCurrencyDisplay> currencies;
    Ref<ui::Tween> shelves; // plays when the offers change
    Ref<DisciplineStoreCardSection> epicCardsSection;
    Ref<DisciplineStoreCardSection> legendaryCardsSection;
    std::vector<Ref<ui::Button>> rerollButtons; // in the order of their prices
    std::vector<Ref<SingleCurrencyDisplay>> rerollCurrencies;
    Ref<ui::Label> purchasesLeft;
    Ref<SceneObject> soldOut; // no tokens are left
    Ref<RealtimeTimer> refreshTimer;
    Ref<ui::Button> refresh;
    Ref<SingleCurrencyDisplay> refreshCost;
    Ref<SceneObject> noRefresh; // the player has to wait
};

// A card from the store with all its effects and two prices. Closes when the offers change.
class CardDetailsPopup : public PopupOf<std::int64_t> {
public:
    void Refresh() override;
    void Hidden() override;
    void OnFirstChoiceClicked() { Buy(DisciplineStoreBuyCurrencyType::First); }
    void OnSecondChoiceClicked() { Buy(DisciplineStoreBuyCurrencyType::Second); }

    DESCRIBED(CardDetailsPopup)

private:
    void Buy(DisciplineStoreBuyCurrencyType type);
    void HandleBought(bool worked);

    Ref<DisciplineDetails> details;
    Ref<ChangedCardEffect> cardFace;
    Ref<MultiCurrencyDisplay> owned;
    std::vector<Ref<ui::Button>> choices; // in the order of their prices
    std::vector<Ref<SingleCurrencyDisplay>> costs;
    Ref<RealtimeTimer> timer;
};

}
