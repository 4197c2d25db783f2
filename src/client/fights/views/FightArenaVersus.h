/*
 * Holds the tape, stake and division icons that Init fills from the fight, while a tap asks the
 * subject to move on through SkipScreen.
 */
#pragma once

#include "client/fights/views/FightScreen.h"

namespace tolvex {

class AdvancedLeagueDivisionIcon;
class TaleOfTheTape;
class TrophyStake;

// Presents both fighters before the first round.
class FightArenaVersus : public FightScreen {
public:
    void Init() override;

    void OnTap() { Subject()->SkipScreen(); }

    DESCRIBED(FightArenaVersus)

private:
    Ref<TaleOfTheTape> tape;
    Ref<SceneObject> championship;
    Ref<TrophyStake> stake;
    Ref<AdvancedLeagueDivisionIcon> leftDivision, rightDivision;
};

}
