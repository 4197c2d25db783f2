#pragma once

#include "base/engine/Mesh.h"
#include "base/engine/Texture.h"
#include "tools/fighters/Charts.h"
#include "tools/fighters/Features.h"
#include "tools/fighters/Surface.h"

#include <functional>
#include <memory>

namespace tolvex {

// Makes meshes that bend with a body, and follow it when it grows heavier or stronger.
class Tailor {
public:
    // Meshes follow the lean body into each of the others, which are named.
    using Bodies = std::vector<std::pair<const char*, Anatomy>>;
    Tailor(const Anatomy& lean, const Bodies& others);

    // Adds a surface that lies on the body: it bends and grows with the flesh below. All of it may follow a single bone.
    // Cloth has pictures of its own: as it hangs there, seen from the front and from behind, or as gloves do.
    enum class Picture : std::uint8_t { Body, Head, Cloth, Glove };
    struct Way {
        std::size_t part = 0;
        Picture picture = Picture::Cloth;
        bool still = false; // only to be painted
        int onlyBone = -1;
        int hangs = -1;     // the bone from which it hangs, the more the further down
        int waistband = -1; // the bone that carries it; what hangs from it follows less and less further down
        // Places of the face, one for each corner, with which it moves. Eyes stay stiff, since theirs are all the same.
        const std::vector<Vector3>* follows = nullptr;
        const Vector3* crown = nullptr; // the picture shows strands that run away from here
    };
    void Add(Mesh& mesh, const Surface& surface, const Field& field, Way way) const;
    // The bones, of which a mesh keeps only those that it needs.
    void Finish(Mesh& mesh) const;

    struct Spot {
        Vector3 place;
        Vector3 normal;
        Vector3 smooth; // the normal that corners of meshes have, without what is small
        float open;     // 1 where light comes from all sides, 0 in the deepest folds
    };
    std::vector<Spot> Look(const Mesh& mesh, const Field& field) const;
    // Paints the picture of a mesh: `paint` is asked for each dot, between the spots of the mesh's corners.
    static Pixels Paint(const Mesh& mesh, const std::vector<Spot>& spots, int size,
                        const std::function<Color(const Spot&)>& paint);
    // How a surface is tilted against the smooth one, as the shaders read it.
    static Vector2 Tilt(Vector3 smooth, Vector3 normal);

private:
    // A body that the lean one can grow into.
    struct Goal {
        const char* name;
        Field skin;
        Field filled;
    };
    using Bonds = std::array<std::pair<float, int>, 4>;
    Bonds BondsOf(Vector3 place) const;
    static void Hold(Bonds& bonds, int bone, float share);
    bool MayPull(int a, int b) const;
    Vector3 OverEyes(const Feature& feature, Vector3 place) const;

    // On which sides of the picture a triangle lies, and its corners there.
    struct Print {
        int side;
        std::array<Vector2, 3> uvs;
    };
    std::vector<Print> Printed(const Surface& surface, const std::array<std::uint32_t, 3>& triangle,
                               const std::vector<Vector3>& normals, const std::vector<Charts::Spread>& spreads,
                               const Way& way) const;
    Vector2 OnGlove(Vector3 place, Vector3 normal, bool& palm) const;

    const Anatomy& lean;
    Charts charts;
    Goal now;
    std::vector<Goal> goals;
    std::vector<Field> flesh; // by bone
};

}
