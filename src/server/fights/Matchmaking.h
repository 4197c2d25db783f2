#pragma once

#include "base/core/Describe.h"
#include "shared/enums/FightCategory.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

class Player;
struct Fighter;

struct MatchmakingState {
    std::int64_t LastOpponent = 0; // the last opponent found
    std::int64_t OpponentBefore = 0;
    // The fighter for whom they were found, and for which kind of fight. Otherwise a strong fighter could meet the
    // opponents of a weak one, or the same weak one again and again.
    std::int64_t Fighter = 0; // 0 after the fight
    FightCategory Category{};

    // The response with the last opponent may have been lost. Then the player still sees the one before.
    bool MayMeet(std::int64_t fighter, FightCategory category, std::int64_t opponent) const {
        return fighter == Fighter && category == Category && (opponent == LastOpponent || opponent == OpponentBefore);
    }

    DESCRIBED(MatchmakingState)
};

// Chooses one of several opponents. The choice stays the same until the fighter's next fight, so that nobody can search
// until they find a weak opponent.
const Fighter& OneOf(std::vector<const Fighter*> opponents, const Fighter& fighter);

// Friendly fights are possible against the player's own fighters and those of friends who allow it. Refuses others.
void RequireFriendly(Player& player, const Fighter& opponent);

}
