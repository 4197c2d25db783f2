#pragma once

#include "base/engine/Template.h"

namespace tolvex {

namespace ui {
class Widget;
}

// Many small things that fly from one place to another and are gone: coins to a purse, trophies to the winner.
class SpriteFlight {
public:
    // Below `parent`, in its own space.
    static void Send(const TemplateOf<ui::Widget>& flying, SceneObject& parent, Vector3 from, Vector3 to, int amount);
};

}
