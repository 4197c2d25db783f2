#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Keeps its object on a layer, whoever moves it to another.
class LayerKeeper : public Component {
public:
    Layer layerToKeep = Layer::Default;
    int framesCountToCheck = 1;
    bool setChildLayersToParent = true;

    void LateFrame() override;

    DESCRIBED(LayerKeeper)

private:
    int framesCounter = 0;
};

}
