#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
}

// Fighters who would exceed their ticket limit, and what happens if the player still takes the reward.
struct ExceedingTickets {
    std::vector<FighterPointer> fighters;
    Delegate<> onConfirm;
};

// Warns before championship tickets are lost.
class ExceedingTicketsPopup : public PopupOf<ExceedingTickets> {
public:
    void Refresh() override;
    void OnProceed();

    DESCRIBED(ExceedingTicketsPopup)

private:
    Ref<ui::Label> disclaimerLabel, fighterListLabel;
};

}
