#pragma once

#include "tools/fighters/duel/Fighter.h"
#include "tools/fighters/duel/Script.h"

namespace tolvex {

// One pair of motions: first told as keys over time, then solved picture by picture.
class Duel {
public:
    static constexpr float Rate = 30; // pictures a second
    using Frame = std::array<Moment, 2>;

    Duel(const Script& script, const Body& body, Wish wish);

    Wish wish;
    End from, to;
    float approach = 0; // how much later all is than told, since both come nearer first
    float length, hit;
    float home;                  // when both have reached the pose in which they end
    std::array<Fighter, 2> pair; // attacker and defender
    std::vector<Frame> frames;

    // What strikes, and where.
    struct Blow {
        int limb = -1;
        std::string weapon, place;
    };
    Blow blow;

    bool Strikes() const { return blow.limb >= 0; }
    bool KnocksOut() const { return wish.Is("out"); }
    // The frame next to that time.
    const Frame& At(float time) const;
    // One of them shows the blow itself.
    float TimeOf(std::size_t frame) const;
    // How far the move has come by then: one that is resisted goes some way and back.
    float Clock(float time) const;
    // Both take their places anew, several times, since each depends on the other.
    void Take(float time, int passes);
};

}
