#pragma once

#include "client/disciplines/widgets/DisciplineDisplay.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// The cards of the screen's fighter. A tap on a card shows its effects.
class GameplanDisciplineSlotsDisplay : public Component {
public:
    void Shown() override;
    void Hidden() override;
    void FirstPressed() { ShowDetails(0); }
    void SecondPressed() { ShowDetails(1); }
    void Refresh();

    DESCRIBED(GameplanDisciplineSlotsDisplay)

private:
    const FighterDisciplineSlot* Worn(std::size_t place) const; // null for an empty slot
    void ShowDetails(std::size_t place) const;

    std::vector<Ref<DisciplineDisplay>> cards; // indexed by slot
};

}
