#pragma once

#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/Toggle.h"
#include "client/player/UserDisciplines.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// The player's cards of one rarity: their number and the reward for them.
class MassRecycleElement : public Component {
public:
    bool IsTicked() const { return tick->Value(); }
    void Tick(bool ticked) { tick->SetValueSilently(ticked); }
    void Show(DisciplineRarity rarity, const std::string& typeName, const UserDisciplines::Cards& cards);

    DESCRIBED(MassRecycleElement)

private:
    Ref<ui::Toggle> tick;
    Ref<ui::Label> words;
    Ref<SingleCurrencyDisplay> sum;
};

// Recycles many cards at once, except equipped, protected and legendary ones.
class MassRecyclePopup : public PopupPanel {
public:
    void Refresh() override;
    void OnElementToggled();
    void OnMassRecycle();

    DESCRIBED(MassRecyclePopup)

private:
    UserDisciplines::Cards GetAvailableCards() const; // of the chosen discipline
    std::vector<std::int64_t> IdsToRecycle() const;
    void TypeChosen(const ui::DropDownItemData& type, bool byPlayer);
    void ShowRows();

    std::int32_t selectedDisciplineID = 0; // 0: all
    Ref<MassRecycleElement> commonElement;
    Ref<MassRecycleElement> epicElement;
    Ref<ui::DropDownGrid> types;
    Ref<ui::Button> recycle;
};

}
