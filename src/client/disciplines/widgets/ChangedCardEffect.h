#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Animates a card that was just changed: it jumps, with a light behind it.
class ChangedCardEffect : public Component {
public:
    void Strike();

    DESCRIBED(ChangedCardEffect)

private:
    Ref<SceneObject> flash;
};

}
