#pragma once

#include "base/engine/Math.h"

#include <vector>

namespace tolvex {

// One soft body of a field: an egg of three radii, a cone with round ends, or all that lies behind a plane.
struct Solid {
    enum class Form : std::uint8_t { Egg, Cone, Behind };
    // What it does to all that stands before it. Thin lets it run out towards the solid, within the blend's length.
    enum class Way : std::uint8_t { Add, Carve, Keep, Thin };

    Form form = Form::Egg;
    Way way = Way::Add;
    Vector3 from;
    Vector3 to;      // of a cone; of a plane, the way out
    Vector3 radii;   // of a cone: at both ends
    Quaternion turn; // of an egg
    float blend = 0; // over how much it flows into the others
    int bone = 0;

    float Distance(Vector3 point) const;
    // As much wider on all sides.
    Solid Grown(float by) const;
    // A ball that holds all of it.
    Vector3 Middle() const;
    float Reach() const;
};

// Soft bodies that flow into each other. Its value is the distance from their common surface, below 0 within.
class Field {
public:
    std::vector<Solid> solids;
    // How far tufts stand out of the surface, for hair.
    float tufts = 0;

    float At(Vector3 point) const;
    // Away from the inside.
    Vector3 Normal(Vector3 point) const;
    // Those that can matter within a ball; there it has the same values.
    Field Near(Vector3 middle, float radius) const;
    // Only what was added: as cloth lies over furrows, and runs on beyond its hem.
    Field Filled() const;
    // The nearest place of the surface, for points that are not far from it.
    Vector3 Onto(Vector3 point) const;
};

}
