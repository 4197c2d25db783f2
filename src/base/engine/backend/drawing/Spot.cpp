/*
 * Renders one flat, partly transparent black square: Update fetches the shared mesh and material
 * and stores the transform, and the overrides hand these to the library, so Update must come
 * before the first rendering.
 */
#include "base/engine/backend/drawing/Spot.h"

#include "base/engine/MeshBuilder.h"

#include <OgreCamera.h>

namespace tolvex {

void Spot::Update(DeviceMeshes& meshes, Surfaces& surfaces, const Ogre::Vector3& place, const Ogre::Quaternion& turn,
                  const Ogre::Vector3& size) {
    static const std::shared_ptr<Mesh> shape = [] {
        MeshBuilder builder;
        builder.AddPlane({1, 1});
        return builder.Finish();
    }();
    static const std::shared_ptr<Material> look = [] {
        auto made = std::make_shared<Material>("Dust");
        made->SetColor("_Color", {0, 0, 0, 0.6F});
        return made;
    }();
    square = meshes.Find(shape);
    material = surfaces.Find(look);
    // The square is flat, so size.y is ignored: a size of (2, 5, 3) scales by (2, 1, 3).
    world.makeTransform(place, {size.x, 1, size.z}, turn);
}

void Spot::getRenderOperation(Ogre::RenderOperation& operation) {
    operation.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
    operation.useIndexes = true;
    operation.vertexData = &square->vertices;
    operation.indexData = square->parts[0].get();
}

Ogre::Real Spot::getSquaredViewDepth(const Ogre::Camera* camera) const {
    return (world.getTrans() - camera->getDerivedPosition()).squaredLength();
}

const Ogre::LightList& Spot::getLights() const {
    static const Ogre::LightList none;
    return none;
}

}
