#pragma once

#include "base/engine/Mesh.h"

#include <OgreAxisAlignedBox.h>
#include <OgreVertexIndexData.h>
#include <map>
#include <memory>
#include <vector>

namespace tolvex {

// A mesh on the graphics device.
struct DeviceMesh {
    // With the weights of its blend shapes, in percent.
    explicit DeviceMesh(const Mesh& mesh, const std::vector<float>& shapes = {});

    Ogre::VertexData vertices;
    std::vector<std::unique_ptr<Ogre::IndexData>> parts;
    Ogre::AxisAlignedBox bounds;
    float radius = 0; // round the mesh's own origin

    // The same corners, each with light of its own.
    std::unique_ptr<Ogre::VertexData> WithLight(const std::vector<Vector3>& light) const;

private:
    void AddBonds(const Mesh& mesh);
};

// The meshes that are there already. They go with their last user.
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
