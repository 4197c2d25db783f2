#pragma once

#include "base/engine/Component.h"
#include "client/fights/FightWrapper.h"
#include "shared/enums/MoveOutcomeEnum.h"

namespace tolvex {

// A move of a fight that was written by hand. Where it leaves both is the move's own affair.
struct FakeFightMove {
    std::string Move; // its English name
    MoveOutcomeEnum Outcome = MoveOutcomeEnum::Success;
    std::int32_t Agressor = 0; // 0: the one on the left, in red
    std::int32_t Damage = 0;

    DESCRIBED(FakeFightMove)
};

// A fight that no server has computed: one round that ends with its last move.
class FakeFight : public Component {
public:
    std::int64_t FightID = 0; // the same one looks the same every time
    FightResultTypesEnum WinType = FightResultTypesEnum::KO;
    std::int64_t leftFighterID = 0;
    std::int64_t rightFighterID = 0;
    std::vector<FakeFightMove> FightMoves;

    // Who makes the last move wins. A knockout takes all the health that the other has left.
    FightWrapper Between(const FighterPointer& left, const FighterPointer& right) const;

    // The one that every new player sees first.
    static FightWrapper Tutorial();
    static FighterPointer TutorialWinner();

    DESCRIBED(FakeFight)
};

}
