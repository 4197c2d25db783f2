#pragma once

#include "tools/fighters/duel/Fighter.h"
#include "tools/fighters/duel/Script.h"

namespace tolvex {

// How both are in each of the situations in which moves begin and end. They are worked out once, so that any two moves
// fit together.
class Rests {
public:
    struct Rest {
        Moment moment;
        Stand stand;
    };
    Rests(const Script& script, const Body& body);
    const Rest& Of(const Situation* situation, int role) const { return rests.at(situation)[std::size_t(role)]; }

private:
    static std::array<Rest, 2> Settle(const Situation& situation, const Body& body);

    std::map<const Situation*, std::array<Rest, 2>> rests;
};

}
