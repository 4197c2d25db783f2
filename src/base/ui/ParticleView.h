#pragma once

#include "base/ui/Sprite.h"

namespace tolvex::ui {

// Draws the particle effect of its object among the widgets, with their order and clipping: as soft dots, or with a
// sprite that may contain several pictures. The effect uses UI units.
class ParticleView : public Sprite {
public:
    bool glows = true; // additive blending

    void Created() override;
    void LateFrame() override;

    DESCRIBED(ParticleView)

protected:
    void Draw(Pen& pen) const override;

private:
    bool drewSome = false;
};

}
