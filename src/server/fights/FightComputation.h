#pragma once

#include "server/fights/Bonus.h"
#include "server/fights/FightRules.h"
#include "shared/messages/Fights.h"

namespace tolvex::server {

// A fighter as he walks in.
struct Corner {
    SkillPoints skills{};
    GamePlan plan{};
    double maxHealth = 0;
    double health = 0; // what an earlier fight has left him; 0 for all of it
    double maxEnergy = 100;
    std::vector<Bonus> bonuses;
    bool isBoss = false; // whom a whole team fights: what he loses does not come back, and he never gives up
};

struct FightSetup {
    Corner red;
    Corner blue;
    std::uint8_t weightClass = 5;
    int rounds = 3;
    double roundTime = 60; // in seconds
};

// A fight from the first bell to the last: nothing is decided beforehand, who wins follows from the blows. The same
// arguments always give the same fight. It asks nobody else, so it may run on any thread. Names, ids and the date are
// for the caller to fill in.
FightDTO ComputeFight(const FightRules& rules, const FightSetup& setup, std::int32_t seed);

}
