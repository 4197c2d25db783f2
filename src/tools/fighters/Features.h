#pragma once

#include "base/engine/Math.h"

#include <string>
#include <vector>

namespace tolvex {

// What a face can be: soft pushes of space round places of the neutral head. All that lies there goes along, also the
// painted lips and brows, hair and beards.
struct Push {
    Vector3 at;    // on the right half; the left mirrors it unless it lies in the middle
    Vector3 reach; // beyond which nothing moves
    Vector3 move;
    Vector3 stretch; // away from `at`, by this share
    bool oneSided = false;
};

struct Feature {
    std::string name;
    std::vector<Push> pushes;

    Vector3 At(Vector3 place) const;
    // How a normal changes with it.
    Vector3 Turn(Vector3 place, Vector3 normal) const;
};

const std::vector<Feature>& Features();

}
