#pragma once

#include "base/engine/Mesh.h"

#include <OgreAxisAlignedBox.h>
#include <OgreVertexIndexData.h>
#include <map>
#include <memory>
#include <vector>

namespace tolvex {

// A mesh on the GPU.
struct DeviceMesh {
    // `shapes` are blend shape weights in percent.
    explicit DeviceMesh(const Mesh& mesh, const std::vector<float>& shapes = {});

    Ogre::VertexData vertices;
    std::vector<std::unique_ptr<Ogre::IndexData>> parts;
    Ogre::AxisAlignedBox bounds;
    float radius = 0; // around the mesh's origin
    // Unlike the address, never reused.
    const std::uint64_t number = ++made;

    // The same corners with precomputed light.
    std::unique_ptr<Ogre::VertexData> WithLight(const std::vector<Vector3>& light) const;

private:
    void AddBoneWeights(const Mesh& mesh);

    static inline std::uint64_t made = 0;
};

// Uploaded meshes. Each is removed with its last user.
class DeviceMeshes {
public:
    std::shared_ptr<DeviceMesh> Find(const std::shared_ptr<Mesh>& mesh, const std::vector<float>& shapes = {});

private:
    struct Held {
        std::weak_ptr<Mesh> mesh;
        std::uint32_t revision;
        std::weak_ptr<DeviceMesh> device;
    };
    std::map<std::pair<const Mesh*, std::vector<float>>, Held> held;
};

}
