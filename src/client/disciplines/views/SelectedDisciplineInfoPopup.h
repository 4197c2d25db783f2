/*
 * Declares the popup for one card and one fighter, both taken from the subject. The slot buttons
 * enter at Equip with 0 or 1, and unequipping has its own path.
 */
#pragma once

#include "base/ui/Button.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// Equips or unequips a card. Warns the player first if this affects another fighter or a card.
class SelectedDisciplineInfoPopup : public PopupOf<SelectedDiscipline> {
public:
    void Refresh() override;
    void OnFirstSlotPressed() { Equip(0); }
    void OnSecondSlotPressed() { Equip(1); }
    void OnUnequipPressed();
    void OnManagePressed();

    DESCRIBED(SelectedDisciplineInfoPopup)

private:
    // The subject's fighter must be set, as it is dereferenced without a check.
    const FighterInfo& Fighter() const { return *Subject().fighter; }
    DisciplinePointer Card() const;
    DisciplinePointer CardIn(std::int32_t slot) const;
    std::optional<std::int32_t> SlotOfCard() const;
    // False as well if the card is already in a slot of this fighter.
    bool CanEquipToSlot(std::int32_t slot) const;
    void ShowDisclaimer(const UserDiscipline& card);
    void Equip(std::int32_t slot);
    void WarnAndEquip(std::int32_t slot);
    void Unequip();
    void HandleDone(bool worked);

    Ref<DisciplineDetails> details;
    Ref<ui::Label> disclaimer;
    Ref<RealtimeTimer> dormancyEndTimer;
    Ref<ui::Button> firstSlot;
    Ref<ui::Button> secondSlot;
    Ref<ui::Button> unequip;
};

}
