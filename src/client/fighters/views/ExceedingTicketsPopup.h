#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
}

// Who would get more tickets than he can hold, and what follows when the player wants the reward all the same.
struct ExceedingTickets {
    std::vector<FighterPointer> fighters;
    Delegate<> onConfirm;
};

// Before tickets for the championship are lost.
class ExceedingTicketsPopup : public PopupOf<ExceedingTickets> {
public:
    void Refresh() override;
    void OnProceed();

    DESCRIBED(ExceedingTicketsPopup)

private:
    Ref<ui::Label> disclaimerLabel, fighterListLabel;
};

}
