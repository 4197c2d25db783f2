/*
 * Declares the popup for a single fighter, whose state Refresh turns into labels, buttons and a
 * countdown.
 */
#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class MultiCurrencyDisplay;
class RealtimeTimer;
namespace ui {
class Button;
class Label;
}

// Opens before a championship fight: shows the fighter's tickets, and sells more when there are none.
class JoinGrandChampionPopup : public PopupOf<FighterPointer> {
public:
    void Refresh() override;

    void StartGrandChampionFight();
    void OnBuyTicketButton();
    void OnTicketInfo();

    DESCRIBED(JoinGrandChampionPopup)

private:
    // The argument isn't needed, since Refresh reads the fighter from the subject.
    void OnFighterUpdated(const FighterInfo&) { Refresh(); }

    Ref<ui::Label> fighterName, ticketsCount, purchasesAvailable, ticketsSold, seasonPaused;
    Ref<RealtimeTimer> eventTimer;
    Ref<MultiCurrencyDisplay> ticketPrice;
    Ref<ui::Button> fightButton, buyButton;
    Ref<SceneObject> fightSpark, buySection;
    // True from the start of a purchase until its callback, so that taps in between are ignored.
    bool isBuying = false;
};

}
