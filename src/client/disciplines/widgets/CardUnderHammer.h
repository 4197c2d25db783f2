#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// A card to which something has just happened: it jumps, and light comes from behind it.
class CardUnderHammer : public Component {
public:
    void Strike();

    DESCRIBED(CardUnderHammer)

private:
    Ref<SceneObject> flash;
};

}
