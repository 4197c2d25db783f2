#pragma once

#include "server/combat/Bonus.h"
#include "server/combat/FightRules.h"
#include "shared/messages/Fights.h"

namespace tolvex::server {

// A fighter at the start of a fight.
struct Corner {
    SkillPoints skills{};
    GamePlan plan{};
    double maxHealth = 0;
    double health = 0; // health left after an earlier fight; 0 for full health
    double maxEnergy = 100;
    std::vector<Bonus> bonuses;
    bool isBoss = false; // fights a whole team: lost health doesn't come back, and a boss never gives up
};

struct FightSetup {
    Corner red;
    Corner blue;
    std::uint8_t weightClass = 5;
    int rounds = 3;
    double roundTime = 60; // in seconds
};

// Simulates a whole fight. The result isn't fixed beforehand: it follows from the moves. The same arguments always give
// the same fight. Thread-safe. The caller fills in names, ids and the date.
FightDTO ComputeFight(const FightRules& rules, const FightSetup& setup, std::int32_t seed);

}
