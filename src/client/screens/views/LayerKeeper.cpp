/*
 * Counts late frames and, at each check, moves the object back if its layer differs, with its
 * children if so configured.
 */
#include "client/screens/views/LayerKeeper.h"

namespace tolvex {

DESCRIBE(LayerKeeper) {
    d.Base<Component>()
        .Field("layerToKeep", &LayerKeeper::layerToKeep)
        .Field("framesCountToCheck", &LayerKeeper::framesCountToCheck)
        .Field("setChildLayersToParent", &LayerKeeper::setChildLayersToParent);
}

void LayerKeeper::LateFrame() {
    // With a count of 3, two frames pass and the third checks.
    if (++framesCounter < framesCountToCheck) return;
    framesCounter = 0;
    if (Object().GetLayer() == layerToKeep) return;
    if (setChildLayersToParent)
        Object().SetLayerRecursively(layerToKeep);
    else
        Object().SetLayer(layerToKeep);
}

}
