#pragma once

#include "base/engine/Mesh.h"
#include "base/engine/Texture.h"
#include "tools/fighters/Charts.h"
#include "tools/fighters/Features.h"
#include "tools/fighters/Surface.h"

#include <functional>
#include <memory>

namespace tolvex {

// Creates skinned meshes that also adapt to heavier or stronger bodies.
class Tailor {
public:
    // Named bodies that the mesh of the lean body can change into.
    using Bodies = std::vector<std::pair<const char*, Anatomy>>;
    Tailor(const Anatomy& lean, const Bodies& others);

    // Adds a surface that lies on the body and moves and grows with it. It can also follow a single bone. Clothes have
    // their own textures: seen from the front and from behind, or in the layout for gloves.
    enum class Picture : std::uint8_t { Body, Head, Cloth, Glove };
    struct Way {
        std::size_t part = 0;
        Picture picture = Picture::Cloth;
        bool still = false; // only for painting
        int onlyBone = -1;
        int hangs = -1;     // the bone from which it hangs; its influence grows further down
        int waistband = -1; // the bone that carries it; the influence of other bones shrinks further down
        // For each corner, the position on the face that it moves with. Eyes are rigid, because each of their corners
        // has the same position.
        const std::vector<Vector3>* follows = nullptr;
        const Crown* crown = nullptr; // the texture shows strands that run away from here
        // For trims: the cloth on which it sits and with which it moves. All of its sides are visible.
        const Field* sitsOn = nullptr;
    };
    void Add(Mesh& mesh, const Surface& surface, const Field& field, Way way) const;
    // Adds the bones, but only those that the mesh needs.
    void Finish(Mesh& mesh) const;

    struct Spot {
        Vector3 place;
        Vector3 normal;
        Vector3 smooth; // the normal of the mesh's corners, without small details
        float open;     // exposure to light: 1 from all sides, 0 in the deepest folds
    };
    std::vector<Spot> Look(const Mesh& mesh, const Field& field) const;
    // Paints a mesh's texture. `paint` is called for each pixel with a spot interpolated between the corners.
    static Pixels Paint(const Mesh& mesh, const std::vector<Spot>& spots, int size,
                        const std::function<Color(const Spot&)>& paint);
    // The surface's tilt relative to the smooth normal, in the format for shaders.
    static Vector2 Tilt(Vector3 smooth, Vector3 normal);

private:
    // A body that the lean one can change into.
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

    // A triangle's side of the texture, and its corners there.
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
