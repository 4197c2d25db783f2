#pragma once

#include "base/engine/Texture.h"
#include "tools/fighters/Anatomy.h"

#include <string>
#include <vector>

namespace tolvex {

// What can be put on a body: fields that lie over its flesh.
struct Garment {
    std::string name;
    // The cloth itself, and what is set off in another colour.
    Field cloth;
    Field trim;
    Vector3 lowest;
    Vector3 highest;
    float cell = 0.008F;
    std::size_t triangles = 3000;      // for closeness
    std::size_t coarseTriangles = 290; // for the gym
    bool isHair = false;
    bool hangs = false;                  // hair that swings
    std::vector<float> strands{0.0025F}; // of hair: how far above it single ones lie, which make its edge soft
    Vector3 crown = {};                  // of hair: its strands run away from here
    float dense = 0.0055F;               // of hair: how thick it must be to hide the skin
    std::string trimBone = {};           // carries all of the trim, if set
    std::vector<float> hems = {};        // heights at which cloth ends or changes, so that its edges are straight
    // The trim's own picture, seen from the front: its middle, and in z how many metres it shows. None when that is 0.
    Vector3 emblem = {};
};

std::vector<Garment> MakeGarments(const Anatomy& anatomy);
std::vector<Garment> MakeHair(const Anatomy& anatomy);
std::vector<Garment> MakeStreetClothes(const Anatomy& anatomy);
std::vector<Garment> MakeTrophies(const Anatomy& anatomy);
Pixels PaintEmblem(int size);

// How far folds stand out of a cloth that hangs there.
float Fold(Vector3 place);

// For the fields of clothes and hair.
const Anatomy::Bone& BoneOf(const Anatomy& anatomy, const std::string& name);
// All flesh of the bones whose names hold one of these words, grown by so much.
Field Over(const Anatomy& anatomy, std::initializer_list<std::string_view> words, float by, float blend);
void Cut(Field& field, Vector3 place, Vector3 out, float blend = 0.004F); // keeps what lies behind a plane
void AddEgg(Field& field, Vector3 middle, Vector3 radii, float blend, Solid::Way way = Solid::Way::Add,
            Vector3 degrees = {});
void AddCone(Field& field, Vector3 from, Vector3 to, float fromRadius, float toRadius, float blend,
             Solid::Way way = Solid::Way::Add);

}
