#pragma once

#include "server/fights/FightComputation.h"
#include "server/fights/RunningBonuses.h"

namespace tolvex::server {

// Where a fight stands.
struct FightClock {
    int rounds = 0;
    double roundTime = 0;
    int round = 0;     // from 1 on
    double time = 0;   // of this round
    double before = 0; // of the rounds before it

    bool IsFirstRound() const { return round == 1; }
    bool IsLastRound() const { return round == rounds; }
    double Now() const { return before + time; }
    double Left() const { return rounds * roundTime - Now(); }
};

// One of the two as he is at this moment of the fight.
struct Contender {
    Contender(const FightRules& rules, const Corner& corner, const Corner& opponent);

    void StartRound(const FightClock& clock, double formOfTheDay);
    void Recover(double seconds);
    // Goes somewhere, by his own move or by the other's.
    void Move(const FightSituation* to) {
        if (to) place = to;
    }

    double Level(std::uint8_t skill) const { return levels[skill]; }
    double Plan(TacticEffectGroup effect) const { return planFactors[static_cast<std::size_t>(effect)]; }
    // From 0.6 for one who can hardly stand to 1. The first half of his energy costs him nothing.
    double Breath() const { return 0.6 + 0.4 * std::min(1.0, 2 * energy / maxEnergy); }
    double HealthShare() const { return health / maxHealth; }
    bool IsHeld() const { return submission > 0; }
    bool IsDazed() const { return dazed > 0; }

    const FightRules& rules;
    const Corner& corner;
    std::array<double, 32> levels{}; // what each skill is worth
    double level = 0;
    FightRules::Par par;
    std::array<double, 32> planFactors{}; // by TacticEffectGroup
    RunningBonuses bonuses;

    double maxHealth = 0;
    double healthMax = 0; // what can still come back
    double health = 0;
    double maxEnergy = 0;
    double energy = 0;
    const FightSituation* place = nullptr;
    int submission = 0; // how far the hold on him has gone; 100 is the end
    double form = 1;
    double penalty = 0; // of initiative, for his last failure
    double shock = 0;   // the share of his health that he has just lost
    double dazed = 0;   // seconds left
    bool isCut = false;
    bool wasHit = false; // in this round
    bool gotUp = false;  // from a knockout, which nobody does twice
    int points = 0;
    int allPoints = 0;

    // By way: how well it has worked tonight, and its share in what he did lately.
    std::vector<double> trust;
    std::vector<double> habits;
    std::size_t intent = 0; // the way that he follows for a while
    double intentLeft = 0;  // in seconds
    const FightMove* last = nullptr;
    // Where both stood before he changed it, and how long he will not go back there.
    const FightSituation* leftPlace = nullptr;
    const FightSituation* leftOther = nullptr;
    double settled = 0;
};

}
