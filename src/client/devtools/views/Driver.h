#pragma once

#include "base/engine/Math.h"

#include <string>
#include <vector>

namespace tolvex {

class SceneObject;

// Plays the game like somebody who sees only the screen. Used by scenarios and played tests.
namespace Driver {

// The visible object with this name and a size, or null.
SceneObject* Find(const std::string& name);
// The centre of the object, in window pixels.
Vector2 PlaceOf(const SceneObject& object);
// The objects that the game asks the player to press: marked with a frame or a ring, and not covered.
std::vector<SceneObject*> Lit();
// A short tap, like that of a finger. Ends after a few frames.
void Tap(const SceneObject& object);

}

}
