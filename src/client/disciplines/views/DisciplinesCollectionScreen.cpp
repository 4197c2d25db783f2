/*
 * Shows the player's cards in a grid and, for the selected one, its details and the buttons to
 * work on it. Grid taps, lost selections, changed cards and changed quest highlights end in
 * UpdateInfoSection, which works out the button states from the card, the highlight and the
 * tutorial step. The upgrade, boost, reroll and recycle handlers go through Work, which opens the
 * popup for the selected card. The tutorial runs alongside: ShowLesson reads the current step each
 * time, so a step has to be completed before it is called.
 */
#include "client/disciplines/views/DisciplinesCollectionScreen.h"

#include "client/disciplines/Screens.h"
#include "client/player/UserController.h"
#include "client/quests/QuestHighlightHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/InteractableDisabler.h"
#include "texts/Disciplines.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplinesCollectionScreen, BaseDisciplineGridScreen) {
    FIELDS(currencies, filters, more, many, cardInfo, noCardSelected, details, grid, recycle, upgrade, boost, reroll,
           levelNote, protect, lockText);
    HANDLERS(OnUpgradeClicked, OnBoostClicked, OnRerollClicked, OnRecycleClicked, OnToggleLock, OnGetMoreCards,
             OnMassRecyclePopup);
}

const std::vector<QuestAction>& DisciplinesCollectionScreen::ActionsToTriggerChapterQuestBanner() const {
    static const std::vector actions{QuestAction::UseXCommonDisciplinePoints, QuestAction::RecycleXDisciplineCards};
    return actions;
}

void DisciplinesCollectionScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_DisciplinesEquipScreen::DisciplinesEquipScreenTitle);
    using enum CurrencyType;
    constexpr CurrencyType owned[] = {
        Credits,   CommonDisciplinePoints, EpicDisciplinePoints, LegendaryDisciplinePoints, DisciplineRerollTokens,
        BoostToken};
    currencies->InitUserCurrencies(owned, {.tapForInfoPopup = true});
    UpdateGridData(Order::New);
    // The given card is selected once. The exchange empties firstCard, so a later refresh keeps
    // whatever the player has selected since.
    if (firstCard) Select(*std::exchange(firstCard, std::nullopt));
    // Must come before UpdateInfoSection and ShowLesson, as both read the lesson's step.
    DisciplineLesson::CompleteStep(3);
    UpdateInfoSection();
    ShowLesson();
}

void DisciplinesCollectionScreen::ReturnTo() {
    // The selection survives only if the screen is still open; otherwise the player starts without
    // a selected card.
    if (!IsOpen()) Select(0);
    BaseDisciplineGridScreen::ReturnTo();
}

// The player chooses a card and learns what each button does.
void DisciplinesCollectionScreen::ShowLesson() {
    constexpr int choosing = DisciplineLesson::Choosing, last = 8;
    const int step = DisciplineLesson::Step();
    if (step < choosing || step > last) return;
    // Keeps the step whose text is on display, so confirming completes that step even if the
    // lesson has moved on meanwhile.
    const auto goOn = [this, step] {
        DisciplineLesson::CompleteStep(step);
        if (step == last) {
            lesson.Hide();
            DisciplineLesson::End();
        } else {
            ShowLesson();
        }
        // Runs last because the buttons it enables depend on the step that was just completed or
        // ended.
        ShutOtherWays();
    };
    // Without a selected card the info section is hidden and there is no button to point at, so
    // later steps fall back to the request to choose a card.
    if (step == choosing || !Selected())
        // Highlights the card itself, if the player still has it.
        return lesson.Tell(choosing, DialoguePosition::Bottom,
                           BringIntoView(DisciplineLesson::Card()) ? nullptr : grid.Get());
    // Step 5 points at recycle, step 6 at upgrade and the others at reroll. The last step is told
    // without a target, so its value here is not used.
    const Ref<ui::Button>& about = step == 5 ? recycle : step == 6 ? upgrade : reroll;
    lesson.Tell(step, DialoguePosition::Left, step == last ? nullptr : about->GetComponent<ui::Widget>(), {this, goOn});
}

void DisciplinesCollectionScreen::Shown() {
    BaseDisciplineGridScreen::Shown();
    // Paired with the removal in Hidden, so highlight changes reach the info section only between
    // the two calls.
    QuestHighlightHelper::Instance().OnChanged += {this, &DisciplinesCollectionScreen::UpdateInfoSection};
}

void DisciplinesCollectionScreen::Hidden() {
    lesson.Hide();
    QuestHighlightHelper::Instance().OnChanged -= {this, &DisciplinesCollectionScreen::UpdateInfoSection};
    BaseDisciplineGridScreen::Hidden();
}

// Leaving the screen ends the tutorial.
void DisciplinesCollectionScreen::Destroyed() {
    DisciplineLesson::End();
    BaseDisciplineGridScreen::Destroyed();
}

// A second tap deselects the card. Choosing another card than the quest proposed ends the quest's highlight.
void DisciplinesCollectionScreen::OnGridItemSelection(const DisciplinePointer& card) {
    // IsSentTo depends on the selected card, so this has to be asked before Select changes or
    // clears it.
    if (IsSentTo(QuestAction::UseXCommonDisciplinePoints) || IsSentTo(QuestAction::RecycleXDisciplineCards))
        QuestHighlightHelper::Instance().StopHighlighting();
    Select(card == Selected() ? 0 : card->Id);
    // A tap that deselects completes the step too. ShowLesson copes with that by asking for a card
    // again while none is selected.
    DisciplineLesson::CompleteStep(DisciplineLesson::Choosing);
    UpdateInfoSection();
    UpdateGridData(Order::Kept);
    ShowLesson();
}

void DisciplinesCollectionScreen::UpdateInfoSection() {
    const DisciplinePointer card = Selected();
    // Comes before the early return because the filters and the general buttons need their state
    // without a card as well.
    ShutOtherWays();
    cardInfo->SetActive(card != nullptr);
    noCardSelected->SetActive(!card);
    if (!card) return;
    const bool isAtTop = card->IsMaxedLevel();
    const bool isLegendary = card->Rarity == DisciplineRarity::Legendary;
    details->Init(*card);
    // Exactly one of boost and upgrade is visible. A legendary card at its maximum level shows
    // boost; a common one at its maximum shows upgrade, which is then disabled below.
    boost->Object().SetActive(isAtTop && isLegendary);
    upgrade->Object().SetActive(!isAtTop || !isLegendary);
    const bool upgrades = IsSentTo(QuestAction::UseXCommonDisciplinePoints);
    const bool recycles = IsSentTo(QuestAction::RecycleXDisciplineCards);
    // A quest to upgrade blocks reroll, recycle and protect, and a quest to recycle blocks
    // upgrade, reroll and protect. Apart from quests, upgrading needs a card below its maximum
    // level and rerolling needs one at it.
    upgrade->SetInteractable(!isAtTop && !recycles);
    reroll->SetInteractable(isAtTop && !upgrades && !recycles);
    recycle->SetInteractable(!upgrades);
    protect->SetInteractable(!upgrades && !recycles);
    levelNote->SetText(isAtTop ? std::string()
                               : Screens_DisciplinesCollectionScreen::RerollRequirement(card->MaxLevel()));
    lockText->SetText(card->MassRecycleLocked ? Screens_DisciplinesCollectionScreen::Unlock
                                              : Screens_DisciplinesCollectionScreen::Lock);
}

// During a quest for the chosen card, or a tutorial, the other buttons are disabled.
void DisciplinesCollectionScreen::ShutOtherWays() {
    const int step = DisciplineLesson::Step();
    const bool isFree = step != DisciplineLesson::Choosing && !IsSentTo(QuestAction::UseXCommonDisciplinePoints) &&
                        !IsSentTo(QuestAction::RecycleXDisciplineCards);
    filters->GetOrAddComponent<InteractableDisabler>()->SetInteractionEnabled(isFree);
    many->SetInteractable(isFree);
    // Stays disabled in the tutorial steps after Choosing too, whereas the filters and the other
    // button are released as soon as that step is over.
    more->SetInteractable(isFree && step < DisciplineLesson::Choosing);
}

// A highlight counts only together with a selected card. With nothing selected the screen behaves
// as if there were no quest.
bool DisciplinesCollectionScreen::IsSentTo(QuestAction action) const {
    return Selected() && QuestHighlightHelper::Instance().IsHighlightActive(action);
}

void DisciplinesCollectionScreen::Work(DisciplinesCollectionPopupRightSectionType section) {
    using enum DisciplinesCollectionPopupRightSectionType;
    const DisciplinePointer card = Selected();
    if (!card) return;
    QuestHighlightHelper::Instance().StopHighlighting();
    // A card that waits for the player's choice opens at RerollKeep whichever button was pressed,
    // so the pending choice is settled before other work starts.
    PopupSystem::Instance().Show(
        Popups::DisciplinesCollectionPopup,
        DisciplineWork{card->Id, DisciplinesController::IsWaitingForChoice(*card) ? RerollKeep : section});
}

void DisciplinesCollectionScreen::OnToggleLock() {
    const DisciplinePointer card = Selected();
    if (!card) return;
    // The lock is not changed while a choice is pending; the popup opens for that choice instead.
    if (DisciplinesController::IsWaitingForChoice(*card))
        Work(DisciplinesCollectionPopupRightSectionType::RerollKeep);
    else
        DisciplinesController::LockDisciplineFromMassRecycling(*card, {});
}

void DisciplinesCollectionScreen::OnGetMoreCards() {
    ScreensManager::Instance().OpenOrReturn(Screens::Disciplines_GachaScreen);
}

void DisciplinesCollectionScreen::OnMassRecyclePopup() {
    PopupSystem::Instance().Show(Popups::MassRecyclePopup);
}

}
