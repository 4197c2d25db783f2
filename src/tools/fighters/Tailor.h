#pragma once

#include "base/engine/Mesh.h"
#include "base/engine/Texture.h"
#include "tools/fighters/Anatomy.h"
#include "tools/fighters/Surface.h"

#include <functional>
#include <memory>

namespace tolvex {

// Makes meshes that bend with a body, and follow it when it grows heavier.
class Tailor {
public:
    Tailor(const Anatomy& lean, const Anatomy& heavy);

    // Where a place lies on the picture of the skin. Front and back of the body stand side by side below, as if somebody
    // had painted both; the head is rolled out above them.
    enum class View : std::uint8_t { Front, Back, Head };
    static Vector2 OnPicture(Vector3 place, View view);

    // Adds a surface that lies on the body: it bends and grows with the flesh below. All of it may follow a single bone.
    struct Way {
        std::size_t part = 0;
        bool head = false; // on the picture
        int onlyBone = -1;
    };
    void Add(Mesh& mesh, const Surface& surface, const Field& field, Way way) const;
    // The bones, of which a mesh keeps only those that it needs.
    void Finish(Mesh& mesh) const;

    struct Spot {
        Vector3 place;
        Vector3 normal;
        float open; // 1 where light comes from all sides, 0 in the deepest folds
    };
    // Paints the picture of a mesh: `paint` is asked for each dot.
    Pixels Paint(const Mesh& mesh, const Field& field, int size, const std::function<Color(const Spot&)>& paint) const;

private:
    using Bonds = std::array<std::pair<float, int>, 4>;
    Bonds BondsOf(Vector3 place) const;
    bool MayPull(int a, int b) const;

    const Anatomy& lean;
    const Anatomy& heavy;
    Field leanFilled;
    Field heavyFilled;
    std::vector<Field> flesh; // by bone
};

}
