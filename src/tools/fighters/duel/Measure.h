#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// What can be wrong with a pair of motions.
enum Fault : std::uint8_t {
    Aim,   // between weapon and place, when the blow lands
    Depth, // of one body in the other
    Slide, // of a foot that bears weight, from frame to frame
    Floor, // below it
    Jump,  // how abruptly a part changes its speed, from frame to frame; not the weapon's
    Loose, // between a hand and what it holds
    FaultCount
};

// At its worst, in centimetres, and where that is.
struct Faults {
    std::array<float, FaultCount> worst{};
    std::array<std::string, FaultCount> where;

    void Add(Fault fault, float metres, const std::string& place);
};

// Measures what can be seen of duels.
class Ruler {
public:
    explicit Ruler(const Body& body);
    Faults Measure(const Duel& duel) const;

private:
    std::vector<Spot> skin;
};

}
