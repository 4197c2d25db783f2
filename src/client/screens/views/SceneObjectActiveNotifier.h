#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex {

// Tells when its object comes into view and leaves it.
class SceneObjectActiveNotifier : public Component {
public:
    Event<SceneObjectActiveNotifier&, bool> OnActiveChange;

    void Shown() override { OnActiveChange.RaiseEach(*this, true); }
    void Hidden() override { OnActiveChange.RaiseEach(*this, false); }

    DESCRIBED(SceneObjectActiveNotifier)
};

}
