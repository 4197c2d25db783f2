#pragma once

#include "base/core/OrderedMap.h"
#include "shared/messages/Tournaments.h"

#include <vector>

namespace tolvex {

using BracketPointer = Record<TournamentBracketDTO>;

// The known brackets of one tournament.
class TournamentBracketsCache {
public:
    bool IsUpToDate = false; // all brackets were loaded since the cache was last invalidated

    void AddElement(BracketPointer bracket);
    // Null when there is none.
    BracketPointer GetBracket(std::int64_t bracketId) const;
    BracketPointer GetBracketBySeed(std::int64_t seed) const;
    // The first stage first.
    std::vector<BracketPointer> AllBrackets() const;
    std::vector<BracketPointer> UserBrackets() const;
    // The highest bracket that one of the player's fighters has reached; null without one.
    BracketPointer HighestUserBracket() const;
    // A bracket of the player with a replay, and one whose fight is running now.
    BracketPointer ReplayUserBracket() const;
    BracketPointer LiveUserBracket() const;

private:
    OrderedMap<std::int64_t, BracketPointer> bracketsCache;
};

}
