#pragma once

#include "base/ui/Label.h"

namespace tolvex {

// Shows position, zoom and view size of the gym's camera while the player arranges items. For developers, beside frame
// rate and memory.
class GymCameraManagerStats : public Component {
public:
    void Frame() override;

    DESCRIBED(GymCameraManagerStats)
};

}
