#pragma once

#include "base/engine/Math.h"

#include <OgreColourValue.h>
#include <OgreQuaternion.h>
#include <OgreVector.h>

namespace tolvex {

// The game's z axis points away from the viewer, the library's towards the viewer.
inline Ogre::Vector3 ToOgre(Vector3 place) {
    return {place.x, place.y, -place.z};
}
inline Ogre::Quaternion ToOgre(Quaternion turn) {
    return {turn.w, -turn.x, -turn.y, turn.z};
}
inline Ogre::ColourValue ToOgre(Color color) {
    return Ogre::ColourValue(color.r, color.g, color.b, color.a);
}

}
