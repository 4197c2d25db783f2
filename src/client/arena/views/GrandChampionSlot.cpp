#include "client/arena/views/GrandChampionSlot.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterPortrait.h"
#include "client/arena/GrandChampionship.h"

namespace tolvex {

using enum GcFighterRegistrationStatus;

DESCRIBE(GrandChampionSlot) {
    d.Base<Component>()
        .Field("fighterPortrait", &GrandChampionSlot::fighterPortrait)
        .Field("redDot", &GrandChampionSlot::redDot)
        .Field("lockObject", &GrandChampionSlot::lockObject)
        .Field("tick", &GrandChampionSlot::tick)
        .Field("suggested", &GrandChampionSlot::suggested);
}
DESCRIBE(GrandChampionSlotBig) {
    d.Base<GrandChampionSlot>()
        .Field("fighterName", &GrandChampionSlotBig::fighterName)
        .Field("confirmButton", &GrandChampionSlotBig::confirmButton)
        .Field("switchButton", &GrandChampionSlotBig::switchButton)
        .Field("confirmedLabel", &GrandChampionSlotBig::confirmedLabel)
        .Field("addButton", &GrandChampionSlotBig::addButton)
        .Field("removeButton", &GrandChampionSlotBig::removeButton)
        .Field("fightButton", &GrandChampionSlotBig::fightButton)
        .Field("noFighterLabel", &GrandChampionSlotBig::noFighterLabel)
        .Handler("OnConfirmClicked", &GrandChampionSlotBig::OnConfirmClicked)
        .Handler("OnSwitchClicked", &GrandChampionSlotBig::OnSwitchClicked)
        .Handler("OnRemovedClicked", &GrandChampionSlotBig::OnRemovedClicked)
        .Handler("OnFightClicked", &GrandChampionSlotBig::OnFightClicked)
        .Handler("OnAddClicked", &GrandChampionSlotBig::OnAddClicked);
}

void GrandChampionSlot::Setup(const FighterPointer& fighter, std::uint8_t weightClass) {
    shown = fighter;
    const bool isOn = GrandChampionship::IsGrandChampionshipOngoing();
    const bool isIn = fighter && fighter->GrandChampionRegistrationStatus() == Registered;
    const bool isSuggested = fighter && !isIn;
    redDot->SetActive(fighter ? isSuggested && !isOn
                              : GrandChampionship::CheckGrandChampionAvailableRegister(weightClass));
    lockObject->SetActive(isIn && isOn);
    tick->SetActive(isIn && !isOn);
    suggested->SetActive(isSuggested);
    if (!fighter) return fighterPortrait->Clear();
    fighterPortrait->Show(AppearanceData(*fighter->fighterSimpleDTO()->Info));
    fighterPortrait->SetColor(isSuggested ? Color(136 / 255.F, 145 / 255.F, 154 / 255.F, 1) : Color(1, 1, 1, 1));
}

void GrandChampionSlotBig::Setup(const FighterPointer& fighter, std::uint8_t weightClass, const Actions& offered) {
    GrandChampionSlot::Setup(fighter, weightClass);
    actions = offered;
    const bool isOn = GrandChampionship::IsGrandChampionshipOngoing();
    const bool isIn = fighter && fighter->GrandChampionRegistrationStatus() == Registered;
    const bool isEditable = fighter && !isOn;
    fighterName->SetText(fighter ? ui::Markup::Escape(fighter->GetFullName()) : "");
    confirmButton->SetActive(isEditable && !isIn);
    confirmedLabel->SetActive(isEditable && isIn);
    switchButton->SetActive(isEditable && !GrandChampionship::Candidates(weightClass).empty());
    removeButton->SetActive(isEditable);
    fightButton->SetActive(isOn && isIn);
    const bool canAdd = !fighter && GrandChampionship::CheckGrandChampionAvailableRegister(weightClass);
    addButton->SetActive(canAdd);
    noFighterLabel->SetActive(!fighter && !canAdd);
}

}
