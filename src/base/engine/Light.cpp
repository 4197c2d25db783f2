/*
 * Lights and surroundings enter the Stage's lists when shown and leave them when hidden; the lists
 * hold plain pointers.
 */
#include "base/engine/Light.h"

#include "base/engine/Stage.h"

namespace tolvex {

DESCRIBE(Light, Component) {
    FIELDS(type, color, intensity, range, spotAngle, shadows, layers);
}

void Light::Shown() {
    Stage::Get().lights.push_back(this);
}

void Light::Hidden() {
    std::erase(Stage::Get().lights, this);
}

DESCRIBE(Surroundings, Component) {
    FIELDS(above, below, fog, fogStart, fogEnd);
}

void Surroundings::Shown() {
    // Once the last entry is hidden, the one shown before it is last again.
    Stage::Get().surroundings.push_back(this);
}

void Surroundings::Hidden() {
    std::erase(Stage::Get().surroundings, this);
}

}
