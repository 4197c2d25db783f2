#pragma once

#include "base/ui/Label.h"

namespace tolvex {

struct OpponentFoundWrapper;

// What a ranked fight can bring the player's fighter, and what it can cost him.
class TrophyStake : public Component {
public:
    void Init(const OpponentFoundWrapper& matchup);

    DESCRIBED(TrophyStake)

private:
    Ref<ui::Label> trophyChangeOnWin, trophyChangeOnLoss;
};

}
