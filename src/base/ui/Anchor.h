#pragma once

#include "base/core/Enumeration.h"
#include "base/engine/SceneObject.h"

#include <optional>

namespace tolvex::ui {

ENUMERATION(Side, std::int32_t, Left, Right, Bottom, Top);

// Attaches one side of an area to a target: `relative` goes from 0 at the target's left or lower side to 1 at the
// opposite one, `absolute` adds units to the right or upwards.
struct Anchor {
    Ref<SceneObject> target;
    float relative = 0;
    float absolute = 0;
};

// An anchor in a template, measured inwards from the same side of the target: `right: 20`, `left: 50% - 8`.
struct Inset {
    float part = 0;
    float units = 0;

    std::string ToText() const;
    static std::optional<Inset> FromText(std::string_view text);
};

}
