#pragma once

#include "tools/fighters/duel/Fighter.h"
#include "tools/fighters/duel/Script.h"

namespace tolvex {

// A pair of animations: first keys over time, then a solved pose for each frame.
class Duel {
public:
    static constexpr float Rate = 30; // frames per second
    using Frame = std::array<Moment, 2>;

    Duel(const Script& script, const Body& body, Wish wish);

    Wish wish;
    End from, to;
    float approach = 0; // delay of all lines while both fighters step closer
    float length, hit;
    float home;                    // when both have reached the final pose
    const Situation* up = nullptr; // where the attacker stands up to after a knockout on the ground
    std::array<Fighter, 2> pair;   // attacker and defender
    std::vector<Frame> frames;

    // The striking limb and its target.
    struct Blow {
        int limb = -1;
        std::string weapon, place;
    };
    Blow blow;

    bool Strikes() const { return blow.limb >= 0; }
    bool KnocksOut() const { return wish.Is("out"); }
    // The frame closest to this time.
    const Frame& At(float time) const;
    // One frame shows the exact moment of the blow.
    float TimeOf(std::size_t frame) const;
    // The progress of the move at this time: a failed one runs partly forwards and then back.
    float Clock(float time) const;
    // Updates both fighters several times, because each depends on the other.
    void Take(float time, int passes);
};

}
