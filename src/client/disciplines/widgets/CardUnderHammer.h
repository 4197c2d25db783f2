#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Animates a card that was just changed: it jumps, with a light behind it.
class CardUnderHammer : public Component {
public:
    void Strike();

    DESCRIBED(CardUnderHammer)

private:
    Ref<SceneObject> flash;
};

}
