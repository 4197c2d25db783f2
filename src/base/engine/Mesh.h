#pragma once

#include "base/engine/Math.h"
#include "base/engine/Resources.h"
#include "base/engine/UiDrawList.h"

#include <array>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

struct Bounds {
    Vector3 lowest;
    Vector3 highest;

    Vector3 Center() const { return (lowest + highest) * 0.5F; }
    Vector3 Size() const { return highest - lowest; }
};

// Three rows of four numbers: where something takes the points of a space.
using Rows = std::array<float, 12>;

// What has a simpler form for slow devices, or for who is far away, has it under the same name in a folder beside it:
// "Items/Coarse/HeavyBag4".
std::string CoarsePath(std::string_view path);

// Triangles in a space of x to the right, y up and z away. They are seen from the side from which their corners run
// clockwise.
class Mesh {
public:
    // A .shapes file lists boxes, balls and the like; a .mesh file is what Save writes.
    static constexpr std::string_view FileEndings = ".mesh .shapes";
    static std::shared_ptr<Mesh> Load(const ResourceFile& file);
    static std::shared_ptr<Mesh> Get(std::string_view path) { return Resources::Get().Load<Mesh>(path); }
    void Save(const std::filesystem::path& file) const;

    // One entry for each corner; normals, uvs and colours may be left out.
    std::vector<Vector3> positions;
    std::vector<Vector3> normals;
    std::vector<Vector2> uvs;
    std::vector<UiColor> colors;
    // Indices of corners, three for each triangle; one list for each material.
    std::vector<std::vector<std::uint32_t>> parts;

    // What a mesh that bends needs: the names of its bones, the way from its space into theirs at rest, and for each corner
    // four of them and how much each counts, 255 in all.
    std::vector<std::string> bones;
    std::vector<Rows> intoBones;
    std::vector<std::array<std::uint8_t, 4>> boneIndices;
    std::vector<std::array<std::uint8_t, 4>> boneWeights;

    // Other shapes of the same corners: how far each of them lies away, and how its normal differs.
    struct Shape {
        std::string name;
        std::vector<Vector3> positions;
        std::vector<Vector3> normals;
    };
    std::vector<Shape> shapes;

    // The same with fewer triangles, for slow devices and for who is never seen from near. Each .shapes file has one; a
    // .mesh file has the one of its name in a folder `Coarse` beside it, or none.
    enum class Detail : bool { Fine, Coarse };
    const std::shared_ptr<Mesh>& Coarse() const;
    // Lamps light only the corners of a coarse mesh.
    bool IsCoarse() const { return isCoarse; }

    Bounds GetBounds() const;
    // After changing a mesh that was drawn already.
    void Touch() { ++revision; }
    std::uint32_t Revision() const { return revision; }

private:
    std::uint32_t revision = 0;
    bool isCoarse = false;
    mutable std::optional<ResourceFile> fine; // until the coarse one was asked for
    mutable std::shared_ptr<Mesh> coarse;
};

}
