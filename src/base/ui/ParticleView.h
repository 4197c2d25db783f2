#pragma once

#include "base/ui/Sprite.h"

namespace tolvex::ui {

// Draws the particle effect of its own object among the widgets, in their order and cut off by their panels: soft dots, or
// a sprite that bears many. The effect counts in units.
class ParticleView : public Sprite {
public:
    bool glows = true; // adds its light to what lies behind

    void Created() override;
    void LateFrame() override;

    DESCRIBED(ParticleView)

protected:
    void Draw(Pen& pen) const override;

private:
    bool drewSome = false;
};

}
