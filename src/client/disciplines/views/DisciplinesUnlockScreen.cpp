/*
 * Deals the drawn cards face down and reveals them singly or all together. Begin builds the cards
 * for the first draw and for each further one, StartDealing runs the dealing, and EndDealing opens
 * the way for taps. Every reveal reports to HandleRevealed, which shows the card large and updates
 * the controls. ShowNextStep derives those controls from the card states and the two routines, so
 * it has to run after each change to them.
 */
#include "client/disciplines/views/DisciplinesUnlockScreen.h"

#include "base/ui/Ink.h"
#include "client/device/audio/AudioManager.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/widgets/ButtonText.h"
#include "texts/Disciplines.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplinesUnlockScreen, VekScreen) {
    FIELDS(cardTemplate, hand, deck, below, latest, latestCard, besideHand, alone, title, statValue, statName, lights,
           hint, revealAll, drawAgain, currencies);
    HANDLERS(StartDealing, RevealAll, OnDrawAgain);
}

namespace {

constexpr std::size_t cardsPerRow = 5;
constexpr Vector2 cardSize{250, 359}; // as in the template
// The card fills 93% of its cell in the tighter direction, and the rest is the gap.
constexpr float roomBetween = 0.93F;
constexpr double betweenCards = 0.1;
constexpr double beforeLegendaries = 1;

}

void DisciplinesUnlockScreen::Open() {
    VekScreen::Open();
    // Positions and scale depend on the size of the hand, so they are worked out again whenever it
    // changes.
    hand->OnResized += {this, &DisciplinesUnlockScreen::Arrange};
    option = Subject().option;
    Begin(Subject().cards);
}

void DisciplinesUnlockScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Subject().cards.size() > 1 ? Screens_DisciplinesUnlockScreen::NewDisciplinesUnlocked
                                                     : Screens_DisciplinesUnlockScreen::NewDisciplineUnlocked);
    // If the player left during the dealing, all cards are shown.
    if (AreDealt()) EndDealing();
}

void DisciplinesUnlockScreen::Hidden() {
    lesson.Hide();
    VekScreen::Hidden();
}

void DisciplinesUnlockScreen::Begin(const UserDisciplines::Cards& drawn) {
    // An empty draw leaves the present cards as they are.
    if (drawn.empty()) return;
    // The routines go through cards by index across their pauses, so they must stop before the
    // cards are destroyed.
    StopAllRoutines();
    turningAll = {};
    for (const auto& card : cards)
        card->Object().Destroy();
    cards.clear();
    for (const DisciplinePointer& card : drawn) {
        UnlockedDiscipline* const made = cardTemplate.Make(&hand->Object());
        made->Init(card);
        made->OnTapped += {this, &DisciplinesUnlockScreen::HandleTapped};
        made->OnRevealed += {this, &DisciplinesUnlockScreen::HandleRevealed};
        cards.emplace_back(made);
    }
    latest->SetActive(false);
    // Before the first reveal, the background for a single card appears only for a legendary draw.
    alone->SetActive(option.IsLegendary());
    Shine(DisciplineRarity::Legendary);
    deck->SetActive(cards.size() > 1);
    hasStartedDealing = false;
    Arrange();
    // A single card needs no deck to tap and is dealt at once.
    if (cards.size() == 1) StartDealing();
    ShowNextStep();
}

void DisciplinesUnlockScreen::Arrange() {
    const std::size_t columns = std::min(cards.size(), cardsPerRow);
    // Without cards there is nothing to place, and the divisions below would be by zero.
    if (columns == 0) return;
    // Rounds up: 10 cards make 5 columns and (10 + 4) / 5 = 2 rows, while 3 cards make 3 columns
    // and 1 row.
    const std::size_t rows = (cards.size() + columns - 1) / columns;
    const Vector2 cell{hand->Width() / static_cast<float>(columns), hand->Height() / static_cast<float>(rows)};
    // The smaller ratio keeps the card's proportions and fits both directions. A hand of 1500 by
    // 800 with 10 cards has cells of 300 by 400, so the scale is 0.93 * min(1.2, 1.114), about
    // 1.04.
    const float scale = roomBetween * std::min(cell.x / cardSize.x, cell.y / cardSize.y);
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const auto column = static_cast<float>(i % columns);
        const auto row = static_cast<float>(i / columns);
        // Positions count from the middle of the hand, with row 0 at the top. In the same example
        // the first card lies at -600, 200.
        cards[i]->Object().SetLocalPosition(
            {(column + 0.5F) * cell.x - hand->Width() / 2, hand->Height() / 2 - (row + 0.5F) * cell.y, 0});
        cards[i]->Object().SetLocalScale({scale, scale, 1});
    }
}

void DisciplinesUnlockScreen::StartDealing() {
    // The first call starts the dealing, a second one during it skips to the end, and later ones
    // do nothing.
    if (!std::exchange(hasStartedDealing, true)) {
        dealing = StartRoutine(Deal());
    } else if (dealing.IsRunning()) {
        // Stopped first, because EndDealing updates controls that depend on AreDealt.
        dealing.Stop();
        EndDealing();
    }
}

Routine DisciplinesUnlockScreen::Deal() {
    co_await NextFrame(); // the layout is known by then
    for (std::size_t i = 0; i < cards.size(); ++i) {
        cards[i]->Deal((cards.size() > 1 ? deck : below)->Position());
        co_await Seconds(betweenCards);
    }
    // This routine is still running here. Without clearing the handle, AreDealt would be false in
    // EndDealing and the button to reveal all would stay hidden.
    dealing = {};
    EndDealing();
}

void DisciplinesUnlockScreen::EndDealing() {
    for (const auto& card : cards)
        if (card->CurrentState() == UnlockedDiscipline::State::Hidden) card->Deal(deck->Position());
    deck->SetActive(false);
    ShowNextStep();
    ShowLesson();
}

// Only legendary cards count; other cards may turn while the player taps the next one.
bool DisciplinesUnlockScreen::IsTurning() const {
    return std::ranges::any_of(cards, [](const auto& card) {
        return card->CurrentState() == UnlockedDiscipline::State::Turning &&
               card->Card()->Rarity == DisciplineRarity::Legendary;
    });
}

bool DisciplinesUnlockScreen::AreRevealed() const {
    return std::ranges::all_of(
        cards, [](const auto& card) { return card->CurrentState() == UnlockedDiscipline::State::Revealed; });
}

std::size_t DisciplinesUnlockScreen::CountSecret() const {
    // The comparison relies on the order in which the states are declared, so cards that are not
    // dealt yet are counted too.
    return static_cast<std::size_t>(std::ranges::count_if(
        cards, [](const auto& card) { return card->CurrentState() <= UnlockedDiscipline::State::Secret; }));
}

// A tap on a revealed card shows it again. Nothing may distract from a legendary card.
void DisciplinesUnlockScreen::HandleTapped(UnlockedDiscipline& card) {
    // Until the dealing is over, a tap on a card acts like a tap on the deck: it starts the
    // dealing or skips the rest.
    if (!AreDealt()) return StartDealing();
    if (IsTurning() || turningAll.IsRunning()) return;
    if (card.CurrentState() == UnlockedDiscipline::State::Revealed) return ShowLatest(*card.Card());
    Turn(card);
    ShowNextStep();
}

void DisciplinesUnlockScreen::HandleRevealed(UnlockedDiscipline& card) {
    ShowLatest(*card.Card());
    ShowNextStep();
    ShowLesson();
}

void DisciplinesUnlockScreen::RevealAll() {
    // Keeps a second routine from turning the same cards.
    if (turningAll.IsRunning()) return;
    revealAll->Object().SetActive(false);
    AudioManager::Instance().PlaySound(UISound::QuestCollected);
    turningAll = StartRoutine(TurnAll());
}

// The best ones come last.
Routine DisciplinesUnlockScreen::TurnAll() {
    const auto isLegendary = [](const auto& card) { return card->Card()->Rarity == DisciplineRarity::Legendary; };
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // Passes over legendary cards and those that the player has already turned.
        if (isLegendary(cards[i]) || cards[i]->CurrentState() != UnlockedDiscipline::State::Secret) continue;
        cards[i]->MuteAudio();
        Turn(*cards[i]);
        co_await Seconds(betweenCards);
    }
    // Without a legendary card there is nothing to build up to, so the pause is left out.
    if (std::ranges::none_of(cards, isLegendary)) co_return;
    co_await Seconds(beforeLegendaries);
    bool isFirst = true;
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // The first pass has turned the others, so the cards still secret are legendary. With 8
        // common and 2 legendary cards, the first legendary one turns after about 8 * 0.1 + 1 =
        // 1.8 seconds.
        if (cards[i]->CurrentState() != UnlockedDiscipline::State::Secret) continue;
        if (!std::exchange(isFirst, false)) cards[i]->MuteAudio(); // plays one sound for all
        Turn(*cards[i]);
        co_await Seconds(betweenCards);
    }
}

void DisciplinesUnlockScreen::ShowLatest(const UserDiscipline& card) {
    latest->SetActive(true);
    latestCard->Object().SetActive(cards.size() > 1); // not needed for a single card
    besideHand->SetActive(cards.size() > 1);
    alone->SetActive(cards.size() == 1);
    latestCard->Display(card);
    Shine(card.Rarity);
    title->SetText(
        Screens_DisciplineUnlockScreen::DisciplineOfRarityAndType(card.RarityName(), card.GetDisciplineTypeName()));
    title->SetColor(ui::Ink::Named(RarityColor(card.Rarity)));
    const auto first = card.DisciplineStats.begin();
    // Only the first stat is shown. A card without stats clears both labels, so that nothing
    // remains from the card before.
    const bool hasStat = first != card.DisciplineStats.end();
    statValue->SetText(hasStat ? first->second.GetStatValueString() : "");
    statName->SetText(hasStat ? first->second.GetStatNameString(false) : "");
}

void DisciplinesUnlockScreen::Shine(DisciplineRarity rarity) {
    // Replaces the color but keeps the alpha that each light has.
    for (const auto& light : lights)
        light->SetColor(ui::Ink::Named(RarityColor(rarity)).WithAlpha(light->Alpha()));
}

void DisciplinesUnlockScreen::ShowNextStep() {
    // While the last card is turning, none is secret but not all are revealed: the hint is gone
    // and the button for another draw has yet to appear.
    const std::size_t left = CountSecret();
    const bool isOver = AreRevealed();
    hint->Object().SetActive(hasStartedDealing && left > 0);
    // With one card left, a tap on it does the same, so the button needs at least two.
    revealAll->Object().SetActive(AreDealt() && left > 1 && !turningAll.IsRunning());
    drawAgain->Object().SetActive(isOver);
    currencies->Object().SetActive(isOver);
    if (isOver) ShowDrawAgain();
}

void DisciplinesUnlockScreen::ShowDrawAgain() {
    using enum CurrencyType;
    static constexpr std::array legendary{DisciplineLegendaryKnowledgeScrolls};
    static constexpr std::array common{DisciplineCommonKnowledgeScrolls, Credits};
    // The two arrays differ in size and therefore in type; the span gives both branches a common
    // one.
    currencies->InitUserCurrencies(option.IsLegendary() ? std::span<const CurrencyType>(legendary) : common,
                                   {.tapForInfoPopup = true, .blink = true});
    SetButtonText(*drawAgain, option.Amount > 1 ? Screens_DisciplineUnlockScreen::DrawTenMore
                                                : Screens_DisciplineUnlockScreen::DrawOneMore);
    drawAgain->Setup(option, DisciplineLesson::Step() == 0);
}

// The player reveals the first card and returns to the previous screen.
void DisciplinesUnlockScreen::ShowLesson() {
    if (DisciplineLesson::Step() == 0) return;
    // Points at the first card until all are revealed. The list cannot be empty here, because
    // AreRevealed is true for an empty one.
    if (!AreRevealed()) return lesson.Light(*cards.front()->GetComponent<ui::Widget>());
    lesson.Hide();
    BundleScreens()->GetOrCreateTitleWithCross().HighLightBackButton();
}

// After buying scrolls here, the player draws at once.
void DisciplinesUnlockScreen::OnDrawAgain() {
    // Repeats the draw with the same option. Begin replaces the cards in place, so the player
    // stays on this screen.
    DisciplinesController::TryToPullDiscipline(option, {this, &DisciplinesUnlockScreen::Begin},
                                               {this, &DisciplinesUnlockScreen::OnDrawAgain});
}

}
