#pragma once

#include "tools/fighters/Anatomy.h"

#include <array>

namespace tolvex {

// Maps positions on the skin to the texture. The head is unrolled at the top. Below it, trunk, arms and legs are
// unrolled around their bones, each in two halves that extend slightly beyond their edges, so that clothes and tattoos
// can be painted across them:
//   head
//   trunk from the front, from behind; right arm from outside, from inside; left arm likewise
//   right leg from the front, from behind; left leg likewise; the legs are rotated by 90 degrees
class Charts {
public:
    explicit Charts(const Anatomy& anatomy);

    static Vector2 OnHead(Vector3 place);

    struct Place {
        Vector2 uv;
        float beyond; // distance in metres outside the area of this chart; negative: inside
    };
    static constexpr std::size_t Count = 10;
    using Spread = std::array<Place, Count>; // one per chart
    Spread On(Vector3 place) const;
    // How far a chart is painted beyond its edges, in metres.
    static constexpr float Margin = 0.02F;

private:
    struct Limb {
        Vector3 from;
        Vector3 along; // direction of its bones
        Vector3 front; // direction shown by the first half
        Vector3 side;
        Vector2 thick; // approximately half its width and half its depth
        float round;   // metres between the edges of a half
        std::vector<Solid> flesh;
    };
    std::array<Limb, 5> limbs;
};

}
