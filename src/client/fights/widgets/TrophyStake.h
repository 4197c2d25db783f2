#pragma once

#include "base/ui/Label.h"

namespace tolvex {

struct OpponentFoundWrapper;

// The trophies that the player's fighter can win or lose in a ranked fight.
class TrophyStake : public Component {
public:
    void Init(const OpponentFoundWrapper& matchup);

    DESCRIBED(TrophyStake)

private:
    Ref<ui::Label> trophyChangeOnWin, trophyChangeOnLoss;
};

}
