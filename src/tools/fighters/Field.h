#pragma once

#include "base/engine/Math.h"

#include <vector>

namespace tolvex {

// One soft body of a field: an egg of three radii, a cone with round ends, a tube along a curve, what lies behind the
// opening of an eye, or all that lies behind a plane.
struct Solid {
    enum class Form : std::uint8_t { Egg, Cone, Curve, Slit, Behind };
    // What it does to all that stands before it. Thin lets it run out towards the solid, within the blend's length. Raise
    // lifts the surface by `lift`, most in the middle of the solid and not at all at its edge.
    enum class Way : std::uint8_t { Add, Carve, Keep, Thin, Raise };

    Form form = Form::Egg;
    Way way = Way::Add;
    Vector3 from;
    Vector3 over;    // towards which a curve bends on its way
    Vector3 to;      // of a cone or a curve; of a plane, the way out
    Vector3 radii;   // of a cone: at both ends; of a curve: also in between; of a slit: half its width, up, down
    Quaternion turn; // of an egg or a slit
    float blend = 0; // over how much it flows into the others
    float lift = 0;
    int bone = 0;

    float Distance(Vector3 point) const;
    // 1 in the middle, 0 at the edge and beyond.
    float Nearness(Vector3 point) const;
    // As much wider on all sides.
    Solid Grown(float by) const;
    // A ball that holds all of it.
    Vector3 Middle() const;
    float Reach() const;
};

// Where a place of the head lies on strands of hair: round the crown, and how far away from it.
Vector2 AlongStrands(Vector3 place, Vector3 crown);

// Soft bodies that flow into each other. Its value is the distance from their common surface, below 0 within.
class Field {
public:
    std::vector<Solid> solids;
    // For hair: how far locks stand out of the surface. They run away from the crown; without one they are curls.
    float tufts = 0;
    Vector3 crown;

    float At(Vector3 point) const;
    // Away from the inside. A long step passes over what is smaller.
    Vector3 Normal(Vector3 point, float step = 1e-3F) const;
    // Those that can matter within a ball; there it has the same values.
    Field Near(Vector3 middle, float radius) const;
    // Only what was added: as cloth lies over furrows, and runs on beyond its hem.
    Field Filled() const;
    // The nearest place of the surface, for points that are not far from it.
    Vector3 Onto(Vector3 point) const;
};

}
