#pragma once

#include "base/engine/Math.h"

#include <optional>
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
        Rect wanted;  // over its item
        Vector2 item; // the item's own place
        Freedom freedom = Freedom::Moves;
        std::optional<Vector2> before; // its offset until now; nothing if the sign is new

        Rect At(Vector2 offset) const {
            return {wanted.x + offset.x, wanted.y + offset.y, wanted.width, wanted.height};
        }
    };
    using Offsets = std::vector<std::optional<Vector2>>; // from the wanted places

    // Signs avoid one another and the areas `taken`. Each keeps its place while that is free; with `mayMove`, it only
    // prefers it. Signs that stay must be first. Those that hide, or whose items are far out of view, get no offset.
    static Offsets Arrange(const std::vector<Sign>& signs, Rect view, const std::vector<Rect>& taken, bool mayMove);
};

}
