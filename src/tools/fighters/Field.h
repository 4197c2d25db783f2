#pragma once

#include "base/engine/Math.h"

#include <vector>

namespace tolvex {

// A soft shape in a field: an ellipsoid, a cone with round ends, a tube along a curve, the space behind an eye opening,
// or behind a plane.
struct Solid {
    enum class Form : std::uint8_t { Egg, Cone, Curve, Slit, Behind };
    // The effect on all earlier solids. Thin lets the surface get thinner towards the solid, over the blend's length.
    // Raise lifts it by `lift`, most in the middle of the solid and not at all at its edge.
    enum class Way : std::uint8_t { Add, Carve, Keep, Thin, Raise };

    Form form = Form::Egg;
    Way way = Way::Add;
    Vector3 from;
    Vector3 over;    // the point that a curve bends towards
    Vector3 to;      // end of a cone or curve; for a plane, the direction outwards
    Vector3 radii;   // for a cone: at both ends; for a curve: also in the middle; for a slit: half its width, height
                     // above, height below
    Quaternion turn; // of an ellipsoid or a slit
    float blend = 0; // distance over which it merges with others
    float lift = 0;
    int bone = 0;

    float Distance(Vector3 point) const;
    // 1 in the middle, 0 at the edge and outside.
    float Nearness(Vector3 point) const;
    // The same shape, larger by this distance on all sides.
    Solid Grown(float by) const;
    // The center and radius of a bounding sphere.
    Vector3 Middle() const;
    float Reach() const;
};

// Where strands of hair start.
struct Crown {
    Vector3 way;       // from the middle of the head; curls have none
    float parting = 0; // half the length of a parting from front to back, from which hair falls to both sides
    float fine = 3;    // how often the texture of strands repeats around the head
};

// Coordinates along strands of hair: the angle around the crown and the distance from it.
Vector2 AlongStrands(Vector3 place, const Crown& crown);

// Soft shapes that merge with each other. The value is the distance from their common surface; negative: inside.
class Field {
public:
    std::vector<Solid> solids;
    // For hair: how far locks stand out from the surface. They run away from the crown; without a crown, they are
    // curls.
    float tufts = 0;
    Crown crown;
    float folds = 0; // for cloth: how far its folds stand out
    int panels = 0;  // for caps: how many pieces of cloth meet at the top; their seams are furrows

    float At(Vector3 point) const;
    // Points outwards. A long step ignores smaller details.
    Vector3 Normal(Vector3 point, float step = 1e-3F) const;
    // Only the solids that affect this sphere; within it, the values are the same.
    Field Near(Vector3 middle, float radius) const;
    // Only added solids: cloth covers furrows and continues beyond its hem.
    Field Filled() const;
    // The closest point on the surface, for nearby positions.
    Vector3 Onto(Vector3 point) const;
};

}
