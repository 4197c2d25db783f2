#include "base/engine/Light.h"

#include "base/engine/Stage.h"

namespace tolvex {

DESCRIBE(Light) {
    d.Base<Component>()
        .Field("type", &Light::type)
        .Field("color", &Light::color)
        .Field("intensity", &Light::intensity)
        .Field("range", &Light::range)
        .Field("spotAngle", &Light::spotAngle)
        .Field("shadows", &Light::shadows)
        .Field("layers", &Light::layers);
}

void Light::Shown() {
    Stage::Get().lights.push_back(this);
}

void Light::Hidden() {
    std::erase(Stage::Get().lights, this);
}

DESCRIBE(Surroundings) {
    d.Base<Component>()
        .Field("above", &Surroundings::above)
        .Field("below", &Surroundings::below)
        .Field("fog", &Surroundings::fog)
        .Field("fogStart", &Surroundings::fogStart)
        .Field("fogEnd", &Surroundings::fogEnd);
}

void Surroundings::Shown() {
    Stage::Get().surroundings.push_back(this);
}

void Surroundings::Hidden() {
    std::erase(Stage::Get().surroundings, this);
}

}
