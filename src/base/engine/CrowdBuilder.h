#pragma once

#include "base/engine/MeshBuilder.h"

#include <random>

namespace tolvex {

// Builds spectators who look at the mesh's origin. Distant people have fewer triangles, and a coarse crowd even fewer.
// The shader Crowd animates them; the texture coordinates of each corner contain its data:
//   x: a number from 0 to 255 for each person; as fraction, the viewing direction as part of a full turn
//   y: 0 legs, 1 trunk and head, 2 left arm, 3 right arm, plus 4 for people who sit; as fraction, the position along it
// Corners with an alpha of 0 emit light.
class CrowdBuilder {
public:
    // Adds people at the builder's current place.
    CrowdBuilder(MeshBuilder& builder, int seed, Mesh::Detail detail)
        : builder(builder), coarse(detail == Mesh::Detail::Coarse), seed(std::uint32_t(seed)) {}

    std::vector<Color> wears; // colours of clothes; default colours if empty
    float full = 1;           // fraction of occupied places
    float sitting = 0;        // fraction of people who sit
    float phones = 0.05F;     // fraction of people who hold up a phone

    void AddPerson(Vector3 at);

private:
    enum class Limb : std::uint8_t { Legs, Trunk, LeftArm, RightArm };
    struct Ring {
        Vector3 middle;
        float across, deep;
        Color color;
        float along;
    };
    float Chance(float from = 0, float to = 1);
    const Color& Pick(const std::vector<Color>& colors);
    std::uint32_t AddCorner(Vector3 place, Vector3 normal, Color color, float along);
    void AddTube(const std::vector<Ring>& rings, int sides, const Color* behind = nullptr);
    // Follows the trunk's movement by default; the top can have another colour.
    void AddCard(std::initializer_list<Vector3> corners, Color color, float along = -1, const Color* top = nullptr);
    static Ring RingAt(float y, float across, float deep, Color color, float ahead = 0);
    void AddNear(bool fine, bool hasFace);
    void AddLegs(bool fine);
    void AddTrunk(bool fine, bool hasFace);
    void AddHead(bool fine);
    void AddArms(bool fine);
    void AddFlatLegs();
    void AddFar(bool arms);
    void AddTiny(bool round);

    MeshBuilder& builder;
    bool coarse;
    std::uint32_t seed;
    std::uint32_t places = 0;
    std::minstd_rand random; // restarts for each place, so that people don't change with the details of their
                             // neighbours

    // The person currently being built.
    struct Person {
        Vector3 at;
        float turn = 0, size = 1, wide = 1;
        int own = 0;
        Limb limb = Limb::Legs;
        bool sits = false;
        Color skin, hair, shirt, trousers;
        bool phone = false;
    } person;
    Color lastShirt; // of the previous person
};

}
