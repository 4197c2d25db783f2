#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class MultiCurrencyDisplay;
namespace ui {
class Label;
class Sprite;
}

// The fighter who would join, and the action after the player confirms.
struct FightClubEntrance {
    FighterPointer fighter;
    bool isOfEvent = false;
    Delegate<> onJoin{};
};

// Asks for confirmation before a fighter joins a club; shows the price and the winner's reward. It stays open until the
// fighter has joined, so that the player can buy missing tickets and confirm again.
class JoinFightClubPopup : public PopupOf<FightClubEntrance> {
public:
    void Refresh() override;
    void Hidden() override;
    void OnConfirmJoin() { Subject().onJoin(); }

    // The number of tickets that this fighter can use: those of the weight class in the game event, otherwise the
    // general ones.
    static std::int32_t TicketsFor(const FighterInfo& fighter, bool isOfEvent);

    DESCRIBED(JoinFightClubPopup)

private:
    void Follow(bool follows);
    void HandleTickets(std::int64_t) { ShowTickets(); }
    void ShowTickets();

    Ref<ui::Label> fighterName, userTicketCounter, priceLabel;
    Ref<ui::Sprite> ticketSprite, priceSprite;
    Ref<SceneObject> standardMode;
    Ref<MultiCurrencyDisplay> winnerGets;
};

}
