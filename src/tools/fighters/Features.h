#pragma once

#include "base/engine/Math.h"

#include <string>
#include <vector>

namespace tolvex {

// Features deform the neutral head with soft movements around certain positions. Everything there moves along,
// including painted lips and brows, hair and beards.
struct Push {
    Vector3 at;    // on the right side; mirrored to the left, unless it is at the center
    Vector3 reach; // distance at which the effect ends
    Vector3 move;
    Vector3 stretch; // away from `at`, as a fraction
    bool oneSided = false;
};

struct Feature {
    std::string name;
    std::vector<Push> pushes;

    Vector3 At(Vector3 place) const;
    // The normal after the deformation.
    Vector3 Turn(Vector3 place, Vector3 normal) const;
};

const std::vector<Feature>& Features();

}
