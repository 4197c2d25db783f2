#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Label;
}

// The skill points that are left to assign. Red when none are left.
class DistributionPoolLabel : public Component {
public:
    void SetValue(std::int32_t value);
    // Also swells the number. It grows with the speed of assigning points.
    void OnModifyTap(std::int32_t skillPointsLeft);

    DESCRIBED(DistributionPoolLabel)

private:
    Ref<ui::Label> poolLabel;
};

}
