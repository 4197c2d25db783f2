#pragma once

#include "tools/fighters/duel/Fighter.h"
#include "tools/fighters/duel/Script.h"

namespace tolvex {

// The poses of both fighters in each situation where moves start or end. They are computed once, so that all moves fit
// together.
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
