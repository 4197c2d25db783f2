#pragma once

#include "server/combat/Bonus.h"

#include <span>

namespace tolvex::server {

// The bonuses of one fighter that are active at this moment.
class RunningBonuses {
public:
    RunningBonuses(std::span<const Bonus> own, std::span<const Bonus> opponents);

    // A state lasts until it is turned off.
    void Hold(FightTrigger state, bool isOn = true);
    // All other triggers last until the end of the next move.
    void Happened(FightTrigger trigger, bool isTrue = true) {
        if (isTrue) Tell(trigger, false);
    }
    // For triggers that the opponent caused.
    void Suffered(FightTrigger trigger) { Tell(trigger, true); }

    // Call this when the next move begins, `time` seconds into the fight.
    void NextMove(double time, double healthLost);

    // The factor for an effect.
    double Factor(FightEffect effect) const;
    // What the bonuses add to a small chance: 0.05 for 5 more in 100. As a factor, they would never be felt.
    double Added(FightEffect effect) const { return Sum(effect, FightEngineEffectType::Relative); }
    double Points(FightEffect effect) const;
    // The gain per second, as a share of the maximum.
    double PerSecond(FightEffect effect) const;
    // The effect of a single trigger.
    double Only(FightTrigger trigger, FightEffect effect) const;

private:
    struct Running {
        Bonus bonus;
        bool isSuffered = false;
        bool isHeld = false;
        int movesLeft = 0;
        int count = 0; // number of stacks
        double until = 0;
    };

    void Tell(FightTrigger trigger, bool isSuffered);
    void Start(Running& one) const;
    double ValueOf(const Running& one) const;
    double Sum(FightEffect effect, FightEngineEffectType type) const;

    std::vector<Running> bonuses;
    double now = 0;
    int tenthsLost = 0; // tenths of health lost
};

}
