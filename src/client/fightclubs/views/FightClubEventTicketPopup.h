#pragma once

#include "base/ui/ListRow.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Button;
class Label;
class ListView;
class Sprite;
}

struct FightClubEventTicket {
    std::uint8_t weightClass = 0;
    bool isWanted = false;
    Delegate<std::uint8_t> onBuy;
};

// The ticket of one weight class: the player's number, and a button to buy one.
class FightClubEventTicketElement : public ui::RowOf<FightClubEventTicket> {
public:
    void OnBuy();

    DESCRIBED(FightClubEventTicketElement)

protected:
    void Fill(const FightClubEventTicket& entry) override;
    std::int64_t IdOf(const FightClubEventTicket& entry) const override { return entry.weightClass; }

private:
    Delegate<std::uint8_t> onBuyTicket;
    std::uint8_t weightClassID = 0;
    Ref<ui::Label> weightClassNameLabel, ticketAmountLabel;
    Ref<ui::Sprite> weightClassTicketSprite;
    Ref<SceneObject> wanted;
    Ref<ui::Button> buy;
};

// Tickets for the clubs of the game event. The subject is the weight class that the player needs, or 0.
class FightClubEventTicketPopup : public PopupOf<std::uint8_t> {
public:
    void Refresh() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(FightClubEventTicketPopup)

private:
    void OnBuy(std::uint8_t weightClass);

    Ref<ui::ListView> ticketGrid;
    Ref<ui::Label> descriptionLabel, ticketsBoughtAmountLabel;
    Ref<RealtimeTimer> eventExpirationTimer;
};

}
