/*
 * Lets the player fill a fighter's card slots from the grid of cards. RefreshScreen fills the grid
 * and then the slots, and changed cards refresh the slots alone. Taps on a grid card and on a
 * filled slot both lead to ShowSelectionPopup, which selects the card and opens its popup for this
 * fighter.
 */
#include "client/disciplines/views/DisciplinesEquipScreen.h"

#include "base/ui/Markup.h"
#include "client/disciplines/Screens.h"
#include "client/disciplines/views/SelectedDisciplineInfoPopup.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "texts/Disciplines.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplineEquipSlotElement, Component) {
    FIELDS(display, lock, free, typeName, words, stats);
    HANDLERS(Press);
}
DESCRIBE(DisciplinesEquipScreen, BaseDisciplineGridScreen) {
    FIELDS(slotsHeader, slots);
}

// A slot is in one of three states: it holds a card, it is unlocked and free, or it is locked and
// tells the level that it needs.
void DisciplineEquipSlotElement::Show(const DisciplinePointer& card, std::int32_t slot, bool isUnlocked) {
    shown = card;
    display->Object().SetActive(card != nullptr);
    lock->SetActive(!isUnlocked);
    free->SetActive(isUnlocked && !card);
    if (card) {
        display->Display(*card);
        typeName->SetText(card->GetDisciplineTypeName());
        words->SetText(card->GetDisciplineTypeDescription());
        return ShowStats(*card, stats);
    }
    // The element is reused, so the lines of a card shown earlier must be hidden.
    for (const auto& stat : stats)
        stat->Object().SetActive(false);
    using namespace Screens_DisciplineEquipScreen;
    typeName->SetText(isUnlocked ? EmptySlot : LockedSlot);
    words->SetText(isUnlocked ? EmptySlotTip.Text()
                              : LockedSlotTip(DisciplinesController::GetRequiredLevelToUnlockDisciplineSlot(slot)));
}

void DisciplineEquipSlotElement::Press() {
    // Free and locked slots hold no card and ignore taps.
    if (shown) OnTapped(shown->Id);
}

void DisciplinesEquipScreen::Open() {
    BaseDisciplineGridScreen::Open();
    for (const auto& slot : slots)
        slot->OnTapped += {this, &DisciplinesEquipScreen::ShowSelectionPopup};
}

void DisciplinesEquipScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_DisciplinesEquipScreen::DisciplinesEquipScreenTitle);
    // The name is escaped so that characters in it are not read as label markup.
    slotsHeader->SetText(Screens_DisciplineEquipScreen::FighterNamesSlots(ui::Markup::Escape(fighter->FirstName())));
    UpdateGridData(Order::New);
    // 0 stands for no card. The exchange makes sure that a later refresh does not select the card
    // again.
    if (firstCard != 0) Select(std::exchange(firstCard, 0));
    ShowSlots();
}

void DisciplinesEquipScreen::ShowSlots() {
    for (std::size_t i = 0; i < slots.size(); ++i) {
        const auto number = static_cast<std::int32_t>(i);
        const auto slot = fighter->Disciplines().find(number);
        // The fighter has an entry for each unlocked slot, so a missing key means locked. With
        // keys 0 and 1, a third element would show as locked. An unlocked slot whose card is not
        // found shows as free.
        const bool isUnlocked = slot != fighter->Disciplines().end();
        slots[i]->Show(isUnlocked ? UserController::UserDisciplines().GetDiscipline(slot->second.DisciplineId)
                                  : nullptr,
                       number, isUnlocked);
    }
}

void DisciplinesEquipScreen::ShowSelectionPopup(std::int64_t cardId) {
    Select(cardId);
    PopupSystem::Instance().Show(Popups::SelectedDisciplineInfoPopup, SelectedDiscipline{fighter, cardId});
}

}
