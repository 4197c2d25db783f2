#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

namespace tolvex {

ENUMERATION(LightType, std::int32_t, Directional = 0, Point = 1, Spot = 2);

// Shines from its object's position along the object's z axis.
class Light : public Component {
public:
    LightType type = LightType::Directional;
    Color color;
    float intensity = 1;
    float range = 10;
    float spotAngle = 60; // full angle in degrees
    bool shadows = false;
    Layers layers;

    void Shown() override;
    void Hidden() override;

    DESCRIBED(Light)
};

// Ambient light and fog. The instance shown last is used.
class Surroundings : public Component {
public:
    Color above{0.25F, 0.27F, 0.32F};
    Color below{0.12F, 0.12F, 0.14F};
    Color fog{0, 0, 0, 0}; // alpha is the maximum density
    float fogStart = 10;
    float fogEnd = 50;

    void Shown() override;
    void Hidden() override;

    DESCRIBED(Surroundings)
};

}
