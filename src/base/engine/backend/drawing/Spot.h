/*
 * Keeps the mesh, material and world transform of the last update, and answers the library's
 * questions about them while it renders.
 */
#pragma once

#include "base/engine/backend/drawing/DeviceMesh.h"
#include "base/engine/backend/drawing/Surfaces.h"

#include <OgreRenderable.h>

namespace tolvex {

// A soft dark spot below a character, used when real shadows are too slow.
class Spot : public Ogre::Renderable {
public:
    void Update(DeviceMeshes& meshes, Surfaces& surfaces, const Ogre::Vector3& place, const Ogre::Quaternion& turn,
                const Ogre::Vector3& size);

    const Ogre::MaterialPtr& getMaterial() const override { return material; }
    void getRenderOperation(Ogre::RenderOperation& operation) override;
    void getWorldTransforms(Ogre::Matrix4* transform) const override { *transform = world; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera* camera) const override;
    const Ogre::LightList& getLights() const override;

private:
    Ogre::MaterialPtr material;
    // Shared ownership keeps the buffers alive, since a render operation receives only raw
    // pointers into this mesh.
    std::shared_ptr<DeviceMesh> square;
    Ogre::Matrix4 world;
};

}
