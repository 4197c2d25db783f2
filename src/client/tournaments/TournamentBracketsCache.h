#pragma once

#include "base/core/OrderedMap.h"
#include "shared/messages/Tournaments.h"

#include <vector>

namespace tolvex {

using BracketPointer = Record<TournamentBracketDTO>;

// The brackets of one tournament that have been heard of.
class TournamentBracketsCache {
public:
    bool IsUpToDate = false; // all of them have come since somebody last doubted it

    void AddElement(BracketPointer bracket);
    // Null when there is none.
    BracketPointer GetBracket(std::int64_t bracketId) const;
    BracketPointer GetBracketBySeed(std::int64_t seed) const;
    // The first stage first.
    std::vector<BracketPointer> AllBrackets() const;
    std::vector<BracketPointer> UserBrackets() const;
    // The furthest that one of the player's fighters has come; null without one.
    BracketPointer HighestUserBracket() const;
    // One of his fights that can be seen again, and one that is on just now.
    BracketPointer ReplayUserBracket() const;
    BracketPointer LiveUserBracket() const;

private:
    OrderedMap<std::int64_t, BracketPointer> bracketsCache;
};

}
