/*
 * Draws a championship slot from three facts: whether it has a fighter, whether that fighter is
 * registered, and whether the season is running. The small slot sets the portrait and marks. The
 * big one calls that setup first, then corrects the red dot and decides which buttons fit the
 * state. Clicks pass the stored fighter to the delegates given to Setup.
 */
#include "client/arena/views/GrandChampionSlot.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterPortrait.h"
#include "client/arena/GrandChampionship.h"

namespace tolvex {

using enum GcFighterRegistrationStatus;

DESCRIBE(GrandChampionSlot, Component) {
    FIELDS(fighterPortrait, redDot, lockObject, tick, suggested);
}
DESCRIBE(GrandChampionSlotBig, GrandChampionSlot) {
    FIELDS(fighterName, confirmButton, switchButton, confirmedLabel, addButton, removeButton, fightButton,
           noFighterLabel);
    HANDLERS(OnConfirmClicked, OnSwitchClicked, OnRemovedClicked, OnFightClicked, OnAddClicked);
}

void GrandChampionSlot::Setup(const FighterPointer& fighter, std::uint8_t weightClass) {
    shown = fighter;
    const bool isOn = GrandChampionship::IsGrandChampionshipOngoing();
    const bool isIn = fighter && fighter->GrandChampionRegistrationStatus() == Registered;
    // A contender who is not registered is only a suggestion. Before a season it gets the red dot,
    // while an empty slot gets it whenever the class can be joined.
    const bool isSuggested = fighter && !isIn;
    redDot->SetActive(fighter ? isSuggested && !isOn
                              : GrandChampionship::CheckGrandChampionAvailableRegister(weightClass));
    // A registered fighter has either the lock, during a season, or the tick, outside it.
    lockObject->SetActive(isIn && isOn);
    tick->SetActive(isIn && !isOn);
    suggested->SetActive(isSuggested);
    if (!fighter) return fighterPortrait->Clear();
    fighterPortrait->Show(AppearanceData(*fighter->fighterSimpleDTO()->Info));
    // White undoes the grey tint when a slot that held a suggestion gets a registered fighter.
    fighterPortrait->SetColor(isSuggested ? Color(136 / 255.F, 145 / 255.F, 154 / 255.F, 1) : Color(1, 1, 1, 1));
}

void GrandChampionSlotBig::Setup(const FighterPointer& fighter, std::uint8_t weightClass, const Actions& offered) {
    GrandChampionSlot::Setup(fighter, weightClass);
    actions = offered;
    const bool isOn = GrandChampionship::IsGrandChampionshipOngoing();
    const bool isIn = fighter && fighter->GrandChampionRegistrationStatus() == Registered;
    // Changes are possible only outside a season. A suggested fighter then has the confirm and
    // remove buttons, and a registered one the label instead of confirm.
    const bool isEditable = fighter && !isOn;
    fighterName->SetText(fighter ? ui::Markup::Escape(fighter->GetFullName()) : "");
    const bool isAsked = isEditable && !isIn;
    confirmButton->SetActive(isAsked);
    if (isAsked) redDot->SetActive(false); // the button says it
    confirmedLabel->SetActive(isEditable && isIn);
    // Switching needs somebody to switch to.
    switchButton->SetActive(isEditable && !GrandChampionship::Candidates(weightClass).empty());
    removeButton->SetActive(isEditable);
    fightButton->SetActive(isOn && isIn);
    // An empty slot shows either the add button or the label, never both.
    const bool canAdd = !fighter && GrandChampionship::CheckGrandChampionAvailableRegister(weightClass);
    addButton->SetActive(canAdd);
    noFighterLabel->SetActive(!fighter && !canAdd);
}

}
