#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Against whom: a rival, a friend's fighter, or one of the player's own.
class FightOpponentTypeSelect : public VekScreen {
public:
    void RefreshScreen() override;
    void OnQuickFight();
    void OnFriendlyFight();
    void OnSparring();
    // Which of the player's own shall meet somebody in a friendly fight.
    static void ChooseAgainst(const FighterPointer& opponent);

    DESCRIBED(FightOpponentTypeSelect)
};

}
