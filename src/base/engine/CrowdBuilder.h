#pragma once

#include "base/engine/MeshBuilder.h"

#include <random>

namespace tolvex {

// Builds spectators who look at the mesh's origin. The nearest ones come from Models/Spectators. Distant people are
// flat, and a coarse crowd has fewer triangles. The shader Crowd animates them; the texture coordinates of each corner
// contain its data:
//   x: a number from 0 to 255 for each person, below 16 for those who hold up a phone; as fraction, the viewing
//      direction as part of a full turn
//   y: 0 legs, 1 trunk and head, 2 left arm, 3 right arm, plus 4 for people who sit; as fraction, the position along
//      it. For arms, also the distance from their middle, in steps: 8 times the one to the side, 512 times the one
//      ahead. For the legs, trunk and head of flat people, also 8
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

    // The person may talk to the one before (-1) or after (1) them, who is `away` from them.
    void AddPerson(Vector3 at, int neighbour = 0, Vector3 away = {});

    // The people for the first rows. The first call must come from the main thread.
    static const std::shared_ptr<Mesh>& Guests();
    // The part of a spectator to which a corner belongs; Own has its final colour.
    enum class Paint : std::uint8_t { Skin, Hair, Shirt, Inner, Trousers, Shoes, Own };

private:
    enum class Limb : std::uint8_t { Legs, Trunk, LeftArm, RightArm };
    void StartAt(std::uint32_t place);
    float Chance(float from = 0, float to = 1);
    bool AreTalking(std::uint32_t first);
    const Color& Pick(const std::vector<Color>& colors);
    std::uint32_t AddCorner(Vector3 place, Vector3 normal, Color color, float along, Vector2 beside = {});
    std::uint32_t AddToArm(float along, Vector2 beside, Color color);
    // Follows the trunk's movement; the top can have another colour.
    void AddCard(std::initializer_list<Vector3> corners, Color color, const Color* top = nullptr);
    void AddPhone(float size);
    void AddDressed(const Mesh& guests, bool simple);
    void AddFlatLegs();
    void AddFar(bool arms);
    void AddTiny(bool round);

    MeshBuilder& builder;
    bool coarse;
    std::uint32_t seed;
    std::uint32_t places = 0;
    std::minstd_rand random;

    // The person currently being built.
    struct Person {
        Vector3 at;
        float turn = 0, size = 1, wide = 1;
        float looks = 0; // degrees by which the head is turned
        int own = 0;
        Limb limb = Limb::Legs;
        bool sits = false;
        Color skin, hair, shirt, inner, trousers, shoes;
        bool phone = false;
        bool isFlat = false;
    } person;
    Color lastShirt; // of the previous person
};

}
