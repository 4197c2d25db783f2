#pragma once

#include "client/disciplines/widgets/DisciplineDisplay.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// A fighter's cards. A tap on a card shows its effects.
class GameplanDisciplineSlotsDisplay : public Component {
public:
    void Show(const FighterPointer& wearer);
    void Shown() override;
    void Hidden() override;
    void FirstPressed() { ShowDetails(0); }
    void SecondPressed() { ShowDetails(1); }

    DESCRIBED(GameplanDisciplineSlotsDisplay)

private:
    const FighterDisciplineSlot* Worn(std::size_t place) const; // null for an empty slot
    void Refresh();
    void ShowDetails(std::size_t place) const;

    FighterPointer fighter;
    std::vector<Ref<DisciplineDisplay>> cards; // indexed by slot
};

}
