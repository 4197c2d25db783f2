#include "base/engine/backend/drawing/Body.h"

#include "base/engine/SceneObject.h"
#include "base/engine/backend/drawing/Convert.h"

#include <OgreCamera.h>
#include <OgreRenderQueue.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>

namespace tolvex {

Body::Body(const MeshRenderer& owner, Ogre::SceneManager& scene)
    : owner(&owner), node(scene.getRootSceneNode()->createChildSceneNode()) {
    _notifyManager(&scene);
    node->attachObject(this);
}

Body::~Body() {
    node->detachObject(this);
    node->getCreator()->destroySceneNode(node);
}

void Body::Update(DeviceMeshes& meshes, Surfaces& surfaces) {
    const SceneObject& object = owner->Object();
    if (moves != object.Moves()) {
        node->setPosition(ToOgre(object.Position()));
        node->setOrientation(ToOgre(object.Rotation()));
        const Vector3 scale = object.Scale();
        node->setScale(scale.x, scale.y, scale.z);
        moves = object.Moves();
    }
    const LayerMask layer = MaskOf(object.GetLayer());
    setVisibilityFlags(layer);
    setLightMask(layer);
    setCastShadows(owner->castShadows);

    const auto& shape = owner->mesh.Get();
    const auto device = shape ? meshes.Find(shape) : nullptr;
    if (device != mesh) {
        mesh = device;
        node->needUpdate();
    }
    const std::size_t count = mesh ? mesh->parts.size() : 0;
    while (parts.size() < count)
        parts.push_back(std::make_unique<Part>(*this, parts.size()));
    parts.resize(count);
    for (std::size_t i = 0; i < count; ++i) {
        const auto& materials = owner->materials;
        parts[i]->material =
            surfaces.Find(materials.empty() ? nullptr : materials[std::min(i, materials.size() - 1)].Get());
        parts[i]->setCustomParameter(0, {owner->receiveShadows ? 1.F : 0.F, 0, 0, 0});
    }
}

const Ogre::String& Body::getMovableType() const {
    static const Ogre::String type = "Body";
    return type;
}

void Body::_updateRenderQueue(Ogre::RenderQueue* queue) {
    for (const auto& part : parts)
        queue->addRenderable(part.get(), mRenderQueueID, mRenderQueuePriority);
}

void Body::visitRenderables(Ogre::Renderable::Visitor* visitor, bool) {
    for (const auto& part : parts)
        visitor->visit(part.get(), 0, false);
}

void Body::Part::getRenderOperation(Ogre::RenderOperation& operation) {
    operation.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
    operation.useIndexes = true;
    operation.vertexData = &body.mesh->vertices;
    operation.indexData = body.mesh->parts[index].get();
}

void Body::Part::getWorldTransforms(Ogre::Matrix4* transform) const {
    *transform = body._getParentNodeFullTransform();
}

Ogre::Real Body::Part::getSquaredViewDepth(const Ogre::Camera* camera) const {
    return body.node->getSquaredViewDepth(camera);
}

}
