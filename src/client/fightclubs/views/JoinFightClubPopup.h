#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class MultiCurrencyDisplay;
namespace ui {
class Label;
class Sprite;
}

// Who shall go, and what follows when the player says yes.
struct FightClubEntrance {
    FighterPointer fighter;
    Delegate<> onJoin;
};

// Before a fighter goes into a club: what it takes, and what the winner gets.
class JoinFightClubPopup : public PopupOf<FightClubEntrance> {
public:
    void Refresh() override;
    void OnConfirmJoin();

    // Those that this fighter needs: of his weight class for the game event, else any.
    static std::int32_t TicketsFor(const FighterInfo& fighter);

    DESCRIBED(JoinFightClubPopup)

private:
    Ref<ui::Label> fighterName, userTicketCounter, priceLabel;
    Ref<ui::Sprite> ticketSprite, priceSprite;
    Ref<SceneObject> standardMode;
    Ref<MultiCurrencyDisplay> winnerGets;
};

}
