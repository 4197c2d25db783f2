#pragma once

#include "base/engine/Mesh.h"
#include "base/engine/Texture.h"
#include "tools/fighters/Anatomy.h"
#include "tools/fighters/Features.h"
#include "tools/fighters/Surface.h"

#include <functional>
#include <memory>

namespace tolvex {

// Makes meshes that bend with a body, and follow it when it grows heavier or stronger.
class Tailor {
public:
    Tailor(const Anatomy& lean, const Anatomy& heavy, const Anatomy& strong);

    // Where a place lies on the picture of the skin. Front and back of the body stand side by side below, as if somebody
    // had painted both; the head is rolled out above them.
    enum class View : std::uint8_t { Front, Back, Head };
    static Vector2 OnPicture(Vector3 place, View view);

    // Adds a surface that lies on the body: it bends and grows with the flesh below. All of it may follow a single bone.
    struct Way {
        std::size_t part = 0;
        bool head = false;  // on the picture
        bool still = false; // only to be painted
        int onlyBone = -1;
        int waistband = -1; // the bone that carries it; what hangs from it follows less and less further down
        const Vector3* whole = nullptr; // what stays stiff, as eyes do, moves as this place does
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

    const Anatomy& lean;
    Goal now;
    std::vector<Goal> goals;
    std::vector<Field> flesh; // by bone
};

}
