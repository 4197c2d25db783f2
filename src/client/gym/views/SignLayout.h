#pragma once

#include "base/engine/Math.h"

#include <cstdint>
#include <map>
#include <vector>

namespace tolvex {

// Finds places for signs that would cover one another.
class SignLayout {
public:
    enum class Freedom {
        Stays,
        Moves,
        MayHide, // if its item is behind something
    };
    struct Sign {
        std::int64_t id = 0;
        Rect wanted;  // over its item
        Vector2 item; // the item's own place
        Freedom freedom = Freedom::Moves;

        Rect At(Vector2 offset) const {
            return {wanted.x + offset.x, wanted.y + offset.y, wanted.width, wanted.height};
        }
    };
    using Offsets = std::map<std::int64_t, Vector2>; // from the wanted places, by ID

    // Signs avoid one another and the areas `taken`, and prefer the places that they have had before, so that few of them
    // move at a time. Signs that can't hide also avoid the area `soonTaken`. Leaves out signs that stay, that hide, or
    // whose items are out of view.
    static Offsets Arrange(const std::vector<Sign>& signs, Rect view, const std::vector<Rect>& taken,
                           const Offsets& before, Rect soonTaken = {});
};

}
