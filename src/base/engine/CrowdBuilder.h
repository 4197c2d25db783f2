#pragma once

#include "base/engine/MeshBuilder.h"

#include <random>

namespace tolvex {

// People who look at the origin of their mesh. Who is far from it has fewer triangles, and a coarse crowd fewer still.
// The shader Crowd moves them; what it needs to know of a corner lies in its picture's place:
//   x: a number from 0 to 255 of one's own, and behind the point which way one looks, as part of a full turn
//   y: 0 legs, 1 trunk and head, 2 left arm, 3 right arm, and 4 more for who has a seat; behind the point how far along it
// An alpha of 0 shines by itself.
class CrowdBuilder {
public:
    // Adds them where the builder stands now.
    CrowdBuilder(MeshBuilder& builder, int seed, Mesh::Detail detail)
        : builder(builder), coarse(detail == Mesh::Detail::Coarse), seed(std::uint32_t(seed)) {}

    std::vector<Color> wears; // colours of their clothes; usual ones if there are none
    float full = 1;           // how many places are taken
    float sitting = 0;        // how many have a seat
    float phones = 0.05F;     // how many hold one up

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
    // Along the trunk unless told otherwise; the top may have another colour.
    void AddCard(std::initializer_list<Vector3> corners, Color color, float along = -1, const Color* top = nullptr);
    void AddNear(bool fine, bool hasFace);
    void AddHead(bool fine);
    void AddFlatLegs();
    void AddFar(bool arms);
    void AddTiny(bool round);

    MeshBuilder& builder;
    bool coarse;
    std::uint32_t seed;
    std::uint32_t places = 0;
    std::minstd_rand random; // begins anew for each place, so that nobody changes with what his neighbours are made of

    // Of whoever is being made.
    struct Person {
        Vector3 at;
        float turn = 0, size = 1, wide = 1;
        int own = 0;
        Limb limb = Limb::Legs;
        bool sits = false;
        Color skin, hair, shirt, trousers;
        bool phone = false;
    } person;
    Color lastShirt; // of the one before him
};

}
