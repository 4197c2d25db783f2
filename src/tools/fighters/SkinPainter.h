#pragma once

#include "tools/fighters/Tailor.h"

namespace tolvex {

// Paints the skin in three textures with the same layout.
class SkinPainter {
public:
    explicit SkinPainter(const Anatomy& anatomy) : anatomy(anatomy) {}

    // The colour, which is multiplied with the fighter's. Alpha: default density of hair.
    Color At(const Tailor::Spot& spot) const;
    // Data for the shader `Look`. Red: wrinkles; above the middle value light, below it dark. Green: freckles. Blue:
    // how early brows or beard grow there. Alpha: the same for the hair on the head.
    Color Marks(Vector3 place) const;
    // Red and green: the surface's tilt to the side and upwards. Blue: how much it shines.
    Color Relief(const Tailor::Spot& spot) const;

private:
    float Lips(Vector3 place) const;
    float Brow(Vector3 place) const;
    float Beard(Vector3 place) const;
    float Scalp(Vector3 place) const;
    float Furrows(Vector3 place) const;

    const Anatomy& anatomy;
};

}
