#pragma once

#include "base/engine/Math.h"

#include <string>
#include <vector>

namespace tolvex {

class SceneObject;

// Plays the game as somebody does who only sees its screen. Scenarios and played tests share it.
namespace Driver {

// What is shown under this name and has a size; null when there is nothing.
SceneObject* Find(const std::string& name);
// The middle of it, in pixels of the window.
Vector2 PlaceOf(const SceneObject& object);
// What the game asks the player to press: a frame or a ring is there, and nothing lies over it.
std::vector<SceneObject*> Lit();
// A short touch, like that of a finger. It is over after a few frames.
void Tap(const SceneObject& object);

}

}
