#pragma once

#include "client/disciplines/widgets/DisciplineDisplay.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// The cards of the fighter whom its screen is about. A tap on one tells all that it does.
class GameplanDisciplineSlotsDisplay : public Component {
public:
    void Shown() override;
    void Hidden() override;
    void FirstPressed() { ShowDetails(0); }
    void SecondPressed() { ShowDetails(1); }

    DESCRIBED(GameplanDisciplineSlotsDisplay)

private:
    const FighterDisciplineSlot* Worn(std::size_t place) const; // null where there is no card
    void Refresh();
    void ShowDetails(std::size_t place) const;

    std::vector<Ref<DisciplineDisplay>> cards; // by their slots
};

}
