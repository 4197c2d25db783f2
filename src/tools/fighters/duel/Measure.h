#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// Possible errors in an animation pair.
enum Fault : std::uint8_t {
    Aim,   // distance between weapon and target at impact
    Depth, // how deep one body is inside the other
    Slide, // movement per frame of a foot that carries weight
    Floor, // depth below the floor
    Jump,  // abrupt change of a part's speed between frames, except the weapon's
    Loose, // distance between a hand and what it holds
    FaultCount
};

// The largest errors in centimetres, and where they occur.
struct Faults {
    std::array<float, FaultCount> worst{};
    std::array<std::string, FaultCount> where;

    void Add(Fault fault, float metres, const std::string& place);
};

// Measures visible errors in duels.
class Ruler {
public:
    explicit Ruler(const Body& body);
    Faults Measure(const Duel& duel) const;

private:
    std::vector<Spot> skin;
};

}
