#pragma once

#include "base/engine/Math.h"
#include "base/engine/Resources.h"
#include "base/engine/UiDrawList.h"

#include <array>
#include <chrono>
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

// A 3×4 transformation matrix.
using Rows = std::array<float, 12>;

// The path of the simpler version for slow devices or distant objects. It has the same name in a subfolder:
// "Items/Coarse/HeavyBag4".
std::string CoarsePath(std::string_view path);

// Triangles with x to the right, y up and z forward. The front side has clockwise corners.
class Mesh {
public:
    // A .shapes file lists simple bodies; a .mesh file is written by Save.
    static constexpr std::string_view FileEndings = ".mesh .shapes";
    static std::shared_ptr<Mesh> Load(const ResourceFile& file);
    static std::shared_ptr<Mesh> Get(std::string_view path) { return Resources::Get().Load<Mesh>(path); }
    void Save(const std::filesystem::path& file) const;

    enum class Detail : bool { Fine, Coarse };
    // Starts loading on another thread, because the mesh is needed soon: only the fine version, or both.
    static void Announce(std::string_view path, Detail least);
    // Waits for announced meshes. False if some need more time.
    static bool AreAnnouncedLoaded(std::chrono::steady_clock::time_point end);
    // Frees announced meshes whose objects were destroyed before they appeared.
    static void ForgetAnnounced();

    // One entry per corner; normals, uvs and colours are optional.
    std::vector<Vector3> positions;
    std::vector<Vector3> normals;
    std::vector<Vector2> uvs;
    std::vector<UiColor> colors;
    // Corner indices, three per triangle; one list per material.
    std::vector<std::vector<std::uint32_t>> parts;

    // For skinned meshes: bone names, the matrices from mesh space into each bone's space at rest, and for each corner
    // four bones with weights that sum to 255.
    std::vector<std::string> bones;
    std::vector<Rows> intoBones;
    std::vector<std::array<std::uint8_t, 4>> boneIndices;
    std::vector<std::array<std::uint8_t, 4>> boneWeights;

    // Blend shapes: offsets of positions and normals for each corner.
    struct Shape {
        std::string name;
        std::vector<Vector3> positions;
        std::vector<Vector3> normals;
    };
    std::vector<Shape> shapes;

    // A version with fewer triangles, for slow devices and distant objects. All .shapes files have one; for a .mesh
    // file, it is an optional file in the subfolder `Coarse`.
    const std::shared_ptr<Mesh>& Coarse() const;
    // Coarse meshes are lit per vertex.
    bool IsCoarse() const { return isCoarse; }

    Bounds GetBounds() const;
    // Call after changing a mesh that has already been rendered.
    void Touch() { ++revision; }
    std::uint32_t Revision() const { return revision; }

private:
    static std::shared_ptr<Mesh> Read(const ResourceFile& file);

    std::uint32_t revision = 0;
    bool isCoarse = false;
    mutable std::optional<ResourceFile> fine; // set until the coarse version is requested
    mutable std::shared_ptr<Mesh> coarse;
};

}
