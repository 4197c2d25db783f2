#pragma once

#include "base/engine/Component.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

// Hides a button until the player has unlocked what it leads to.
class FeatureGate : public Component {
public:
    void Created() override;
    void Refresh();

    DESCRIBED(FeatureGate)

private:
    Unlocks unlock = Unlocks::None;
};

}
