#pragma once

#include "base/ui/Button.h"
#include "base/ui/Tween.h"
#include "client/disciplines/DisciplineStoreController.h"
#include "client/disciplines/widgets/CardUnderHammer.h"
#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/player/UserDisciplines.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// A card on the shelf. One that was bought stays there until the next ones come.
class DisciplineStoreCard : public Component {
public:
    void Init(const DisciplinePointer& offered);
    void OnCardClicked();

    DESCRIBED(DisciplineStoreCard)

private:
    DisciplinePointer card;
    Ref<DisciplineDisplay> display;
    Ref<SceneObject> glow;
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

// Epic and legendary cards for some hours, and reroll tokens.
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
    Ref<ui::Tween> shelves; // others come into view
    Ref<DisciplineStoreCardSection> epicCardsSection;
    Ref<DisciplineStoreCardSection> legendaryCardsSection;
    std::vector<Ref<ui::Button>> rerollButtons; // by their prices
    std::vector<Ref<SingleCurrencyDisplay>> rerollCurrencies;
    Ref<ui::Label> purchasesLeft;
    Ref<SceneObject> soldOut; // no tokens are left
    Ref<RealtimeTimer> refreshTimer;
    Ref<ui::Button> refresh;
    Ref<SingleCurrencyDisplay> refreshCost;
    Ref<SceneObject> noRefresh; // he has to wait
};

// One card from the store with all that it does, to be bought for one of two prices. It closes with the store's window.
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
    Ref<CardUnderHammer> cardFace;
    Ref<MultiCurrencyDisplay> owned;
    std::vector<Ref<ui::Button>> choices; // by their prices
    std::vector<Ref<SingleCurrencyDisplay>> costs;
    Ref<RealtimeTimer> timer;
};

}
