#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

namespace tolvex {

ENUMERATION(LightType, std::int32_t, Directional = 0, Point = 1, Spot = 2);

// Shines from its object's place along the object's z axis.
class Light : public Component {
public:
    LightType type = LightType::Directional;
    Color color;
    float intensity = 1;
    float range = 10;
    float spotAngle = 60; // degrees from edge to edge
    bool shadows = false;
    Layers layers;

    void Shown() override;
    void Hidden() override;

    DESCRIBED(Light)
};

// The light that comes from everywhere, and the air. The one that came into view last counts.
class Surroundings : public Component {
public:
    Color above{0.25F, 0.27F, 0.32F};
    Color below{0.12F, 0.12F, 0.14F};
    Color fog{0, 0, 0, 0}; // its alpha is the most that it hides
    float fogStart = 10;
    float fogEnd = 50;

    void Shown() override;
    void Hidden() override;

    DESCRIBED(Surroundings)
};

}
