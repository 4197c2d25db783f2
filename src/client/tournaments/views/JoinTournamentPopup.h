#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class MultiCurrencyDisplay;
namespace ui {
class Label;
}

// Who shall be entered, and what follows when the player says yes.
struct TournamentEntrance {
    FighterPointer fighter;
    Delegate<> onJoin;
};

// Before somebody is entered in the official tournament: what the winner gets, and how long it takes.
class JoinTournamentPopup : public PopupOf<TournamentEntrance> {
public:
    void Refresh() override;
    void OnTapJoin();

    DESCRIBED(JoinTournamentPopup)

private:
    Ref<ui::Label> fighterName, maxLengthDaysLabel;
    Ref<MultiCurrencyDisplay> winnerGetsDisplay;
};

}
