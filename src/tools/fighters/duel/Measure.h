#pragma once

#include "tools/fighters/duel/Scene.h"

#include "base/engine/Mesh.h"

namespace tolvex {

// What can be wrong with a pair of motions, at its worst; in centimetres.
struct Faults {
    float aim = 0;   // between weapon and place, when the blow lands
    float depth = 0; // of one body in the other
    float slide = 0; // of a foot that bears weight, from frame to frame
    float floor = 0; // below it
    float jump = 0;  // how abruptly a part changes its speed, from frame to frame; not the weapon's
    float grip = 0;  // between a hand and what it holds
    std::string deepest, lowest, abrupt, loosest; // where

    static constexpr std::array<float, 6> Limits{5, 10, 1.5F, 2.5F, 12, 5};
    std::array<float, 6> All() const { return {aim, depth, slide, floor, jump, grip}; }
};

Faults Measure(const Scene& scene, const Mesh& skin);

}
