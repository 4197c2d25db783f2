#pragma once

#include "tools/fighters/Tailor.h"

namespace tolvex {

// What is seen on skin. The colour is multiplied with that of the fighter's skin; alpha says how much of it is hair: from
// one half on it always shows, as brows do, below that only where he is not shaved.
class SkinPainter {
public:
    explicit SkinPainter(const Anatomy& anatomy) : anatomy(anatomy) {}

    Color At(const Tailor::Spot& spot) const;

private:
    float Hair(Vector3 place) const;

    const Anatomy& anatomy;
};

// Strands that run down from the crown, for everything that grows on a head.
Pixels PaintHair(int size);

// An eye as it is seen from the front.
Pixels PaintEye(int size);

}
