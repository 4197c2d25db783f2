#pragma once

#include "tools/fighters/Anatomy.h"

#include <string>
#include <vector>

namespace tolvex {

// What can be put on a body: fields that lie over its flesh.
struct Garment {
    std::string name;
    // The cloth itself, and what is set off in another colour.
    Field cloth;
    Field trim;
    Vector3 lowest;
    Vector3 highest;
    float cell = 0.008F;
    std::size_t triangles = 3000;      // for closeness
    std::size_t coarseTriangles = 290; // for the gym
    bool isHair = false;
    std::string trimBone = {};    // carries all of the trim, if set
    std::vector<float> hems = {}; // heights at which cloth ends or changes, so that its edges are straight
};

std::vector<Garment> MakeGarments(const Anatomy& anatomy);

}
