#pragma once

#include "base/engine/Component.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

class FighterFigure;
struct FightDTO;
struct TournamentBracketDTO;
namespace ui {
class Label;
}

// What there is to tell about one side of a tournament's bracket. Without a fighter only who has won.
ENUMERATION(FighterDisplayState, std::int32_t, MISSING = -3, MISSINGWINNER = -2, NOCONTESTLOSER = -1, PRE = 1, POST = 2,
            POSTWINNER = 3);

FighterDisplayState GetFighterDisplayState(const TournamentBracketDTO& bracket, bool isFirstSide, bool hasFighter);

// One side of a bracket: the fighter, for whom he fights, and whether and how he has won.
class FightInfoFighterDisplay : public Component {
public:
    // Others may look at him until the fight is over; `onInfo` hears which side it was.
    void Init(const FighterPointer& fighter, const TournamentBracketDTO& bracket, const FightDTO* fight,
              bool isFirstSide, const Delegate<bool>& onInfo);
    void OnInfoTap() { onInfo(isFirst); }

    DESCRIBED(FightInfoFighterDisplay)

private:
    Delegate<bool> onInfo;
    bool isFirst = false;
    Ref<FighterFigure> figure;
    Ref<ui::Label> fighterName;
    Ref<ui::Label> gymName;
    Ref<ui::Label> method;
    Ref<SceneObject> winnerMark;
    Ref<SceneObject> viewFighter;
};

}
