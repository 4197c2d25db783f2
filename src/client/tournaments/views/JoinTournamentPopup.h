#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class MultiCurrencyDisplay;
namespace ui {
class Label;
}

// The fighter who would join, and the action after the player confirms.
struct TournamentEntrance {
    FighterPointer fighter;
    Delegate<> onJoin;
};

// Asks for confirmation before a fighter joins the official tournament; shows the winner's reward, the duration
// and the price.
class JoinTournamentPopup : public PopupOf<TournamentEntrance> {
public:
    void Refresh() override;
    void OnTapJoin();

    DESCRIBED(JoinTournamentPopup)

private:
    Ref<ui::Label> fighterName, maxLengthDaysLabel, priceLabel;
    Ref<MultiCurrencyDisplay> winnerGetsDisplay;
};

}
