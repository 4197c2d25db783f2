#pragma once

#include "client/disciplines/widgets/DisciplineDisplay.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// A fighter's cards, the second one first. A tap shows all their effects.
class GameplanDisciplineSlotsDisplay : public Component {
public:
    void Show(const FighterPointer& wearer);
    void Shown() override;
    void Hidden() override;
    void Press();

    DESCRIBED(GameplanDisciplineSlotsDisplay)

private:
    const FighterDisciplineSlot* Worn(std::size_t place) const; // null for an empty slot
    void Refresh();

    FighterPointer fighter;
    std::vector<Ref<DisciplineDisplay>> cards; // indexed by slot
};

}
