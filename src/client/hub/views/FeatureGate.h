#pragma once

#include "base/engine/Component.h"
#include "client/hub/Places.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

// Hides a button until the player has unlocked what it leads to: a place of the city, or else a feature without one. A way
// that the chapter asks for is bright.
class FeatureGate : public Component {
public:
    void Created() override;
    void Refresh();

    DESCRIBED(FeatureGate)

private:
    Place place = Place::None;
    Unlocks unlock = Unlocks::None;
};

}
