#pragma once

#include "base/engine/Component.h"
#include "client/fights/FightWrapper.h"
#include "shared/enums/MoveOutcomeEnum.h"

namespace tolvex {

// A move of a scripted fight. The move itself defines the positions after it.
struct FakeFightMove {
    std::string Move; // English name
    MoveOutcomeEnum Outcome = MoveOutcomeEnum::Success;
    std::int32_t Agressor = 0; // 0: the left fighter, in red
    std::int32_t Damage = 0;

    DESCRIBED(FakeFightMove)
};

// A scripted fight, not computed by the server: one round that ends with its last move.
class FakeFight : public Component {
public:
    std::int64_t FightID = 0; // the same id always gives the same animations
    FightResultTypesEnum WinType = FightResultTypesEnum::KO;
    std::int64_t leftFighterID = 0;
    std::int64_t rightFighterID = 0;
    std::vector<FakeFightMove> FightMoves;

    // The fighter who makes the last move wins. A knockout takes all the remaining health of the opponent.
    FightWrapper Between(const FighterPointer& left, const FighterPointer& right) const;

    // The fight that every new player sees first.
    static FightWrapper Tutorial();
    static FighterPointer TutorialWinner();

    DESCRIBED(FakeFight)
};

}
