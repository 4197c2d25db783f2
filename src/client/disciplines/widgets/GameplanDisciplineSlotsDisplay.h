#pragma once

#include "client/disciplines/widgets/DisciplineDisplay.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// The cards of the fighter whom its screen is about. A tap on them leads to all others.
class GameplanDisciplineSlotsDisplay : public Component {
public:
    void Shown() override;
    void Hidden() override;
    void Press();

    DESCRIBED(GameplanDisciplineSlotsDisplay)

private:
    FighterPointer Fighter() const;
    void Refresh();

    std::vector<Ref<DisciplineDisplay>> cards; // by their slots
};

}
