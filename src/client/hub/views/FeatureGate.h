#pragma once

#include "base/engine/Component.h"
#include "client/hub/Places.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

// Hides a button until the player has unlocked its target: a place in the city, or another feature. Highlights the
// button when the current chapter needs it.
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
