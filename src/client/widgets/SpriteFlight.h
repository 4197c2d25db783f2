#pragma once

#include "base/engine/Template.h"

namespace tolvex {

namespace ui {
class Widget;
}

// Many small sprites that fly to a target and disappear there: coins to a purse, trophies to the winner.
class SpriteFlight {
public:
    // Positions are in the local space of `parent`.
    static void Send(const TemplateOf<ui::Widget>& flying, SceneObject& parent, Vector3 from, Vector3 to, int amount);
};

}
