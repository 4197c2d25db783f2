#pragma once

#include "base/ui/Widget.h"

namespace tolvex::ui {

// Draws the particle effect of its own object among the widgets, in their order and cut off by their panels. The effect
// counts in units; its first material may bring a picture.
class ParticleView : public Widget {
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
