#pragma once

#include "server/fights/Bonus.h"

#include <span>

namespace tolvex::server {

// What holds for one fighter at this moment.
class RunningBonuses {
public:
    RunningBonuses(std::span<const Bonus> own, std::span<const Bonus> opponents);

    // A state lasts until it is taken back.
    void Hold(FightTrigger state, bool isOn = true);
    // Anything else lasts until the end of the next move.
    void Happened(FightTrigger trigger, bool isTrue = true) {
        if (isTrue) Tell(trigger, false);
    }
    // The opponent did it to him.
    void Suffered(FightTrigger trigger) { Tell(trigger, true); }

    // The next move begins, so many seconds into the fight.
    void NextMove(double time, double healthLost);

    // By how much something is multiplied.
    double Factor(FightEffect effect) const;
    double Points(FightEffect effect) const;
    // What something gains each second for a while, as a share of all of it.
    double PerSecond(FightEffect effect) const;
    // What one trigger would do.
    double Only(FightTrigger trigger, FightEffect effect) const;

private:
    struct Running {
        Bonus bonus;
        bool isSuffered = false;
        bool isHeld = false;
        int movesLeft = 0;
        int count = 0; // of its stacks
        double until = 0;
    };

    void Tell(FightTrigger trigger, bool isSuffered);
    void Start(Running& one) const;
    double ValueOf(const Running& one) const;
    double Sum(FightEffect effect, FightEngineEffectType type) const;

    std::vector<Running> bonuses;
    double now = 0;
    int tenthsLost = 0; // of his health
};

}
