#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class Button;
}

// Chooses the kind of opponent: a rival, a friend's fighter, or one of the player's own.
class FightOpponentTypeSelect : public VekScreen {
public:
    void RefreshScreen() override;
    void OnQuickFight();
    void OnFriendlyFight();
    void OnSparring();

    DESCRIBED(FightOpponentTypeSelect)

private:
    Ref<ui::Button> sparring;
};

}
