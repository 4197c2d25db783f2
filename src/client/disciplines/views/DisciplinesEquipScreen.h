#pragma once

#include "client/disciplines/views/BaseDisciplineGridScreen.h"

namespace tolvex {

// A card slot of the fighter: shows the card, or when the slot unlocks.
class DisciplineEquipSlotElement : public Component {
public:
    Event<std::int64_t> OnTapped;

    void Show(const DisciplinePointer& card, std::int32_t slot, bool isUnlocked);
    void Press();

    DESCRIBED(DisciplineEquipSlotElement)

private:
    DisciplinePointer shown;
    Ref<DisciplineDisplay> display;
    Ref<SceneObject> lock;
    Ref<SceneObject> free;
    Ref<ui::Label> typeName;
    Ref<ui::Label> words;
    std::vector<Ref<ui::Label>> stats;
};

// All cards of the player, to choose two for a fighter. The list begins at the subject's card, if there is one.
class DisciplinesEquipScreen : public BaseDisciplineGridScreen {
public:
    void SetSubject(const tolvex::Subject& subject) override {
        fighter = subject.As<SelectedDiscipline>().fighter;
        firstCard = subject.As<SelectedDiscipline>().cardId;
    }
    void Open() override;
    void RefreshScreen() override;

    DESCRIBED(DisciplinesEquipScreen)

protected:
    std::int64_t FighterId() const override { return fighter->ID(); }
    void OnGridItemSelection(const DisciplinePointer& card) override { ShowSelectionPopup(card->Id); }
    void HandleCardsChanged() override { ShowSlots(); }

private:
    void ShowSlots();
    void ShowSelectionPopup(std::int64_t cardId);

    FighterPointer fighter;
    std::int64_t firstCard = 0;
    Ref<ui::Label> slotsHeader;
    std::vector<Ref<DisciplineEquipSlotElement>> slots;
};

}
