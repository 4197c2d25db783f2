/*
 * Runs the discipline store: a screen that offers cards, reroll tokens and a paid refresh, and a
 * popup that sells a single card. ShowStore repaints the screen from DisciplineStoreController and
 * the user's data, and it also answers changes to disciplines, bonuses and the followed
 * currencies. Tapping a card hands only its id to the popup, which looks the card up again before
 * it draws or buys, because the card may be gone by then. Both views count down to the same
 * refresh date: at zero the screen fetches new offers and the popup hides.
 */
#include "client/disciplines/views/DisciplineStoreScreen.h"

#include "client/device/audio/AudioManager.h"
#include "client/disciplines/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "texts/Common.h"
#include "texts/Disciplines.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplineStoreCard, Component) {
    FIELDS(display, glow, availableScaleTweener, purchased);
    HANDLERS(OnCardClicked);
}
DESCRIBE(DisciplineStoreCardSection, Component) {
    FIELDS(sectionCards, firstCurrency, secondCurrency);
}
DESCRIBE(DisciplineStoreScreen, VekScreen) {
    FIELDS(currencies, shelves, epicCardsSection, legendaryCardsSection, rerollButtons, rerollCurrencies, purchasesLeft,
           soldOut, refreshTimer, refresh, refreshCost, noRefresh);
    HANDLERS(OnFirstRerollButtonClicked, OnSecondRerollButtonClicked, OnRefreshClicked);
}
DESCRIBE(CardDetailsPopup, PopupPanel) {
    FIELDS(details, cardFace, owned, choices, costs, timer);
    HANDLERS(OnFirstChoiceClicked, OnSecondChoiceClicked);
}

namespace {

using BuyType = DisciplineStoreBuyCurrencyType;
// The order must match rerollButtons, rerollCurrencies, choices and costs, where index 0 belongs
// to First. The click handlers name their type themselves, so another order here would show one
// price on a button and charge the other.
constexpr std::array bothPrices{BuyType::First, BuyType::Second};
constexpr double timeToSee = 0.7; // what was bought

}

// A slot has three looks: an offered card glows and pulses, a bought card that is still owned
// shows its face at 0.3 alpha with the purchased mark, and a null card shows the back, dimmed and
// marked in the same way.
void DisciplineStoreCard::Init(const DisciplinePointer& offered) {
    card = offered;
    // Temporary tells an offer from a card that the player already owns, so a purchase changes the
    // look without removing the card from its slot.
    const bool isOnOffer = card && card->Temporary;
    constexpr float gone = 0.3F;
    glow->SetActive(isOnOffer);
    availableScaleTweener->Run(isOnOffer);
    purchased->SetActive(!isOnOffer);
    display->GetComponent<ui::Widget>()->SetAlpha(isOnOffer ? 1 : gone);
    if (card)
        display->Display(*card);
    else
        display->DisplayBack(); // bought, and no longer owned
}

void DisciplineStoreCard::OnCardClicked() {
    // The same test as in Init, so bought and empty slots don't react to taps.
    if (card && card->Temporary) PopupSystem::Instance().Show(Popups::CardDetailsPopup, card->Id);
}

void DisciplineStoreCardSection::PrepareSectionCards(DisciplineRarity rarity) {
    const auto offers = UserController::UserDisciplines().GetStoreDiscipline(rarity);
    // Every slot is set, even without an offer, so that none keeps a card from an earlier call.
    // With three slots and two offers, the third slot gets null.
    for (std::size_t i = 0; i < sectionCards.size(); ++i)
        sectionCards[i]->Init(i < offers.size() ? offers[i] : nullptr);
    firstCurrency->Init(DisciplineStoreController::GetStoreCardBuyCost(BuyType::First, rarity));
    secondCurrency->Init(DisciplineStoreController::GetStoreCardBuyCost(BuyType::Second, rarity));
}

// Subscribing and unsubscribing share one currency list and one delegate, so a currency added here
// is also released in Hidden.
void DisciplineStoreScreen::FollowCurrencies(bool follow) {
    UserEconomy& economy = UserController::UserEconomy();
    const Delegate<std::int64_t> changed(this, &DisciplineStoreScreen::NotifyCurrency);
    for (const CurrencyType currency : {CurrencyType::CommonDisciplinePoints, CurrencyType::EpicDisciplinePoints})
        if (follow)
            economy.SubscribeToCurrencyNotifier(currency, changed);
        else
            economy.UnsubscribeToCurrencyNotifier(currency, changed);
}

void DisciplineStoreScreen::Shown() {
    VekScreen::Shown();
    FollowCurrencies(true);
    UserController::UserDisciplines().OnDisciplinesUpdated += {this, &DisciplineStoreScreen::ShowStore};
    UserBonuses::OnUpdated() += {this, &DisciplineStoreScreen::ShowStore};
}

void DisciplineStoreScreen::Hidden() {
    UserBonuses::OnUpdated() -= {this, &DisciplineStoreScreen::ShowStore};
    // The economy and the disciplines are reached through the user data, which may already be gone
    // when the screen closes. The bonuses' event is static, so it is released before this check in
    // either case.
    if (UserController::HasUserData()) {
        FollowCurrencies(false);
        UserController::UserDisciplines().OnDisciplinesUpdated -= {this, &DisciplineStoreScreen::ShowStore};
    }
    VekScreen::Hidden();
}

void DisciplineStoreScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_DisciplineStoreScreen::ScreenTitle);
    using enum CurrencyType;
    constexpr CurrencyType owned[] = {Cash, Credits, CommonDisciplinePoints, EpicDisciplinePoints,
                                      DisciplineRerollTokens};
    currencies->InitUserCurrencies(owned, {.tapForInfoPopup = true});
    // Draws what is already known, so the screen has content while a fetch is running.
    // HandleFetched draws it again with the result.
    ShowStore();
    if (DisciplineStoreController::AreOffersOld()) Fetch();
}

void DisciplineStoreScreen::Fetch() {
    DisciplineStoreController::GetAllDiscipline({this, &DisciplineStoreScreen::HandleFetched});
}

// Serves both the free fetch and the paid refresh. The store is redrawn even after a failure, but
// the shelves move only when the request has worked.
void DisciplineStoreScreen::HandleFetched(bool worked) {
    ShowStore();
    if (!worked) return;
    // Rewinds first, so the animation runs from its start even if it has played before.
    shelves->SetAndApply(0);
    shelves->PlayForward();
}

// Can run at any time and many times while the screen is open, so it sets each widget from current
// data and relies on nothing from the previous call.
void DisciplineStoreScreen::ShowStore() {
    using Store = DisciplineStoreController;
    epicCardsSection->PrepareSectionCards(DisciplineRarity::Epic);
    legendaryCardsSection->PrepareSectionCards(DisciplineRarity::Legendary);
    const std::int32_t left = Store::RerollTokensLeft();
    purchasesLeft->SetText(Screens_DisciplineStoreScreen::PurchasesLeft(Game_Common::Unit1OutOfUnit2(
        GlobalizationServiceFormatter::NumberToString(left),
        GlobalizationServiceFormatter::NumberToString(Store::RerollTokensPurchasesLimit()))));
    for (std::size_t i = 0; i < bothPrices.size(); ++i) {
        const ItemIdCount price = Store::GetRerollTokensPrice(bothPrices[i]);
        rerollCurrencies[i]->Init(price);
        rerollCurrencies[i]->ValidateAmountAgainstUserCurrencies();
        // Both conditions are needed: with 0 purchases left the button stays off however rich the
        // player is, and with 3 left it still depends on the price. BuyToken goes straight to the
        // confirmation without testing them again.
        rerollButtons[i]->SetInteractable(left > 0 && UserController::UserEconomy().CanBuy(price));
    }
    soldOut->SetActive(left == 0);
    // The refresh button depends only on the refreshes left, not on the price. A player who can't
    // pay may still press it and is then pointed to the shop by OnRefreshClicked.
    refresh->Object().SetActive(Store::RefreshesLeft() > 0);
    noRefresh->SetActive(Store::RefreshesLeft() == 0);
    refreshCost->Init(Store::GetRefreshDisciplineStoreCost());
    refreshCost->ValidateAmountAgainstUserCurrencies();
    // Each redraw restarts the countdown with the current date. After Fetch has brought new
    // offers, HandleFetched redraws, and so the timer moves on to the next date.
    refreshTimer->StartupNewCountdown(Store::CurrentRefreshDate(), Screens_DisciplineStoreScreen::StoreRefreshIn,
                                      {{0, {this, &DisciplineStoreScreen::Fetch}}});
}

// Works in three steps: the confirmation popup calls `buy`, `buy` sends the request, and `bought`
// handles the answer. The lambdas hold copies of `type` and of each other because they run after
// this method has returned.
void DisciplineStoreScreen::BuyToken(DisciplineStoreBuyCurrencyType type) {
    const auto bought = [this](bool worked) {
        // Redraws after a failure too, so the purchases left and the buttons match what the
        // controller knows now.
        ShowStore();
        if (worked)
            PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                         ReceivedReward{{{CurrencyType::DisciplineRerollTokens, 1}}});
    };
    const auto buy = [this, type, bought] {
        DisciplineStoreController::BuyRerollTokensFromStore(type, {this, bought});
    };
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_DisciplineStoreScreen::RerollTokensConfirmBuyMessage,
                                                          {this, buy}, {},
                                                          DisciplineStoreController::GetRerollTokensPrice(type));
}

void DisciplineStoreScreen::OnRefreshClicked() {
    const ItemIdCount price = DisciplineStoreController::GetRefreshDisciplineStoreCost();
    // `until` keeps the refresh date from the moment of the question. If that was 12:00 and the
    // timer has since loaded offers that last until 18:00, the dates differ and confirming spends
    // nothing.
    const auto ask = [this, price, until = DisciplineStoreController::CurrentRefreshDate()] {
        // New cards have come for free while the question was open.
        if (DisciplineStoreController::CurrentRefreshDate() != until) return;
        // Affordability is tested only after the player has confirmed. If the money is short, this
        // call suggests the shop and no refresh is requested.
        if (UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen({price}))
            DisciplineStoreController::RefreshDisciplineStore({this, &DisciplineStoreScreen::HandleFetched});
    };
    PopupSystem::Instance().ShowConfirmationPopupWithCost(
        Screens_Popup_RefreshPromptPopup::Description(DisciplineStoreController::RefreshesLeft()), {this, ask}, {},
        ItemIdCounts{price});
}

void CardDetailsPopup::Refresh() {
    const DisciplinePointer card = UserController::UserDisciplines().GetDiscipline(Subject());
    // New offers may have replaced the card since the popup was asked for.
    if (!card) return Hide();
    details->Init(*card);
    std::vector<CurrencyType> currencies;
    for (std::size_t i = 0; i < bothPrices.size(); ++i) {
        const ItemIdCounts price = DisciplineStoreController::GetStoreCardBuyCost(bothPrices[i], card->Rarity);
        // A price may be empty, so front() needs this check. The balance above the card then
        // covers only currencies that the two prices use.
        if (!price.empty()) currencies.push_back(price.front().CurrencyType());
        costs[i]->Init(price);
        costs[i]->ValidateAmountAgainstUserCurrencies();
        choices[i]->SetInteractable(UserController::UserEconomy().CanBuy(price));
    }
    owned->InitUserCurrencies(currencies);
    timer->StartupNewCountdown(DisciplineStoreController::CurrentRefreshDate(),
                               Screens_Popup_CardDetailsPopup::AvailableFor, {{0, {this, &CardDetailsPopup::Hide}}});
}

// The player may have closed the popup already and opened the next card.
void CardDetailsPopup::Hidden() {
    // Must name the same method as the CallLater in HandleBought, as that is the call to be
    // dropped.
    CancelCall({this, &CardDetailsPopup::Hide});
}

void CardDetailsPopup::Buy(DisciplineStoreBuyCurrencyType type) {
    // Looks the card up again instead of keeping it from Refresh, since the popup can stay open
    // while the player's cards change.
    const DisciplinePointer card = UserController::UserDisciplines().GetDiscipline(Subject());
    if (!card || !card->Temporary) return Hide(); // bought on another device
    DisciplineStoreController::BuyDisciplineFromStore(Subject(), type, {this, &CardDetailsPopup::HandleBought});
}

void CardDetailsPopup::HandleBought(bool worked) {
    if (!worked) return Hide(); // if only the response was lost, the card is sold
    // The popup stays open for another 0.7 after the purchase, so the buttons are switched off to
    // prevent a second one during the effect.
    for (const auto& choice : choices)
        choice->SetInteractable(false);
    AudioManager::Instance().PlaySound(UISound::ItemPurchased);
    cardFace->Strike();
    CallLater({this, &CardDetailsPopup::Hide}, timeToSee);
}

}
