#pragma once

#include "base/ui/Label.h"

namespace tolvex {

// Where the gym's camera stands while the player furnishes, how close it is and how much it sees. For developers, beside
// the frames and memory.
class GymCameraManagerStats : public Component {
public:
    void Frame() override;

    DESCRIBED(GymCameraManagerStats)
};

}
