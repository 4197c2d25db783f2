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

// The known state of one side of a tournament match. If the fighter is missing, only the winner is known.
ENUMERATION(FighterDisplayState, std::int32_t, MISSING = -3, MISSINGWINNER = -2, NOCONTESTLOSER = -1, PRE = 1, POST = 2,
            POSTWINNER = 3);

FighterDisplayState GetFighterDisplayState(const TournamentBracketDTO& bracket, bool isFirstSide, bool hasFighter);

// One side of a bracket: the fighter, their manager or team, and how they won, if they did.
class FightInfoFighterDisplay : public Component {
public:
    // The fighter's page can be opened until the fight is over; `onInfo` receives whether it was the first side.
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
