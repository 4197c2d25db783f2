#pragma once

#include "tools/fighters/Anatomy.h"

#include <array>

namespace tolvex {

// Where a place of the skin lies on its picture. The head is rolled out at the top, all round. Below it trunk, arms and legs
// are rolled out round their bones, each in two halves that run on a little beyond their edges, so that cloth and ink can
// be drawn over these:
//
//   head
//   trunk from the front, from behind; right arm from outside, from within; left arm likewise
//   right leg from the front, from behind; left leg likewise; these lie on their side
class Charts {
public:
    explicit Charts(const Anatomy& anatomy);

    static Vector2 OnHead(Vector3 place);

    struct Place {
        Vector2 uv;
        float beyond; // how far outside of what this chart shows, in metres; below 0 within
    };
    static constexpr std::size_t Count = 10;
    using Spread = std::array<Place, Count>; // one for each chart
    Spread On(Vector3 place) const;
    // How far beyond its edges a chart is painted.
    static constexpr float Margin = 0.02F;

private:
    struct Limb {
        Vector3 from;
        Vector3 along; // its bones' way
        Vector3 front; // what the first half shows
        Vector3 side;
        Vector2 thick; // half its width and half its depth, roughly
        float round;   // metres from one edge of a half to the other
        std::vector<Solid> flesh;
    };
    std::array<Limb, 5> limbs;
};

}
