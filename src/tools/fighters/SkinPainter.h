#pragma once

#include "tools/fighters/Tailor.h"

namespace tolvex {

// What is seen on skin, in three pictures of the same places.
class SkinPainter {
public:
    explicit SkinPainter(const Anatomy& anatomy) : anatomy(anatomy) {}

    // Its colour, to be multiplied with that of a fighter. Alpha: how much of it is hair when nobody says otherwise.
    Color At(const Tailor::Spot& spot) const;
    // What the shader `Look` makes people of. Red: the furrows of age, above the middle light, below it dark. Green: freckles.
    // Blue: how soon a brow or a beard grows there. Alpha: the same for the hair of the head.
    Color Marks(Vector3 place) const;
    // Red and green: how the surface is tilted to the side and up. Blue: how much it shines.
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
