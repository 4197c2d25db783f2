#pragma once

#include "server/combat/FightComputation.h"
#include "server/combat/RunningBonuses.h"

namespace tolvex::server {

// The current time and round of a fight.
struct FightClock {
    int rounds = 0;
    double roundTime = 0;
    int round = 0;     // from 1 on
    double time = 0;   // of this round
    double before = 0; // total time of the earlier rounds

    bool IsFirstRound() const { return round == 1; }
    bool IsLastRound() const { return round == rounds; }
    double Now() const { return before + time; }
    double Left() const { return rounds * roundTime - Now(); }
};

// The state of one fighter at this moment of the fight.
struct Contender {
    Contender(const FightRules& rules, const Corner& corner, const Corner& opponent);

    void StartRound(const FightClock& clock, double formOfTheDay);
    void Recover(double seconds);
    // Changes the position, after a move of either fighter.
    void Move(const FightSituation* to) {
        if (to) place = to;
    }

    double Level(std::uint8_t skill) const { return levels[skill]; }
    double Plan(TacticEffectGroup effect) const { return planFactors[static_cast<std::size_t>(effect)]; }
    // From 0.6 for an exhausted fighter to 1. Losing the first half of the energy has no effect.
    double Breath() const { return 0.6 + 0.4 * std::min(1.0, 2 * energy / maxEnergy); }
    double HealthShare() const { return health / maxHealth; }
    bool IsHeld() const { return submission > 0; }
    bool IsDazed() const { return dazed > 0; }

    const FightRules& rules;
    const Corner& corner;
    std::array<double, 32> levels{}; // the level of each skill
    double level = 0;
    FightRules::Averages average;
    std::array<double, 32> planFactors{}; // by TacticEffectGroup
    RunningBonuses bonuses;

    double maxHealth = 0;
    double healthMax = 0; // the limit for recovery
    double health = 0;
    double maxEnergy = 0;
    double energy = 0;
    const FightSituation* place = nullptr;
    int submission = 0; // progress of the opponent's submission; 100 ends the fight
    double form = 1;
    double penalty = 0; // initiative lost by the last failed move
    double shock = 0;   // share of health lost in the last seconds
    double dazed = 0;   // seconds left
    bool isCut = false;
    bool wasHit = false; // in this round
    bool gotUp = false;  // after a knockdown; possible only once
    int points = 0;
    int allPoints = 0;

    // By way: its success in this fight, and its share in the fighter's recent moves.
    std::vector<double> trust;
    std::vector<double> habits;
    std::size_t intent = 0; // the way that the fighter currently prefers
    double intentLeft = 0;  // in seconds
    const FightMove* last = nullptr;
    // The positions before the fighter's last change, and the time in which they avoid going back.
    const FightSituation* leftPlace = nullptr;
    const FightSituation* leftOther = nullptr;
    double settled = 0;
};

}
