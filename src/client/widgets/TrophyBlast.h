#pragma once

#include "base/engine/Template.h"

namespace tolvex {

namespace ui {
class Widget;
}

// Trophies that fly from the loser's picture to the winner's.
class TrophyBlast : public Component {
public:
    void Prepare(bool leftToRight, double amount);
    void StartBlast();

    DESCRIBED(TrophyBlast)

private:
    TemplateOf<ui::Widget> trophy;
    Ref<SceneObject> leftFighterFace;
    Ref<SceneObject> rightFighterFace;
    std::int32_t maxAmount = 30;
    std::int32_t prepared = 0;
    bool fliesRight = false;
};

}
