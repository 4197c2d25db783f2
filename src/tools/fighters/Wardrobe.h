#pragma once

#include "base/engine/Texture.h"
#include "tools/fighters/Anatomy.h"

#include <string>
#include <vector>

namespace tolvex {

// Clothes or hair: fields on top of the body.
struct Garment {
    std::string name;
    // The cloth, and the parts in another colour.
    Field cloth;
    Field trim;
    Vector3 lowest;
    Vector3 highest;
    float cell = 0.008F;
    std::size_t triangles = 3000;      // for close views
    std::size_t coarseTriangles = 290; // for the gym
    bool isHair = false;
    bool hangs = false;                  // for hair that swings
    std::vector<float> strands{0.0025F}; // for hair: distances of layers with single strands above it, which make its
                                         // edge soft
    Crown crown = {};                    // for hair: its strands run away from here
    float dense = 0.007F;                // for hair: the thickness that hides the skin
    float zip = 0;                       // half the width of a stripe down the front in the trim's colour
    std::string trimBone = {};           // the bone that carries all of the trim, if set
    std::vector<float> hems = {};        // heights at which cloth ends or changes, to get straight edges
    // The trim's own texture, seen from the front: x and y of its center, and in z its size in metres. 0: no texture.
    Vector3 emblem = {};
};

std::vector<Garment> MakeGarments(const Anatomy& anatomy);
std::vector<Garment> MakeHair(const Anatomy& anatomy);
std::vector<Garment> MakeStreetClothes(const Anatomy& anatomy);
std::vector<Garment> MakeTrophies(const Anatomy& anatomy);
Pixels PaintEmblem(int size);

// The height of folds in hanging cloth.
float Fold(Vector3 place);

// The plane at which caps end: a point at the forehead, and the direction away from the cap.
inline const Vector3 capEdge{0, 1.726F, 0.085F};
inline const Vector3 belowCap{0, -1, 0.2F};

// Helpers for clothes and hair.
const Anatomy::Bone& BoneOf(const Anatomy& anatomy, const std::string& name);
// The flesh of all bones whose names contain one of these words, expanded by this distance.
Field Over(const Anatomy& anatomy, std::initializer_list<std::string_view> words, float by, float blend);
void Cut(Field& field, Vector3 place, Vector3 out, float blend = 0.004F); // keeps only what is behind the plane
void AddEgg(Field& field, Vector3 middle, Vector3 radii, float blend, Solid::Way way = Solid::Way::Add,
            Vector3 degrees = {});
void AddCone(Field& field, Vector3 from, Vector3 to, float fromRadius, float toRadius, float blend,
             Solid::Way way = Solid::Way::Add);

}
