#include "base/engine/backend/drawing/Body.h"

#include "base/engine/SceneObject.h"
#include "base/engine/backend/drawing/Convert.h"

#include <OgreCamera.h>
#include <OgreRenderQueue.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreTechnique.h>
#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// How far a body may reach round its bones.
constexpr float flesh = 0.4F;

// After everything solid, sorted by the library.
constexpr std::uint8_t transparentGroup = Ogre::RENDER_QUEUE_6;

// The third axis points the other way here.
Ogre::Matrix4 ToOgre(const Rows& m) {
    return {m[0], m[1], -m[2], m[3], m[4], m[5], -m[6], m[7], -m[8], -m[9], m[10], -m[11], 0, 0, 0, 1};
}

}

Body::Body(MeshRenderer& owner, Ogre::SceneManager& scene)
    : owner(&owner), node(scene.getRootSceneNode()->createChildSceneNode()) {
    _notifyManager(&scene);
    node->attachObject(this);
}

Body::~Body() {
    node->detachObject(this);
    node->getCreator()->destroySceneNode(node);
}

void Body::FollowObject() {
    const SceneObject& object = owner->Object();
    if (moves == object.Moves()) return;
    node->setPosition(ToOgre(object.Position()));
    node->setOrientation(ToOgre(object.Rotation()));
    const Vector3 scale = object.Scale();
    node->setScale(scale.x, scale.y, scale.z);
    moves = object.Moves();
}

void Body::FollowBones(SkinnedRenderer& bending) {
    bones.clear();
    for (const Rows& rows : bending.BoneMatrices())
        bones.push_back(ToOgre(rows));
    Ogre::AxisAlignedBox reach;
    for (const auto& bone : bending.Bones())
        if (bone) reach.merge(ToOgre(bone->Position()));
    if (!reach.isFinite()) return;
    // The library asks for the place to find the lights that reach it.
    node->setPosition(reach.getCenter());
    const Ogre::Vector3 half = reach.getHalfSize() + flesh;
    bounds.setExtents(-half, half);
    radius = half.length();
}

void Body::Update(DeviceMeshes& meshes, Surfaces& surfaces) {
    const SceneObject& object = owner->Object();
    const LayerMask layer = MaskOf(object.GetLayer());
    setVisibilityFlags(layer);
    setLightMask(layer);
    setCastShadows(owner->castShadows);

    const auto& shape = owner->mesh.Get();
    auto* const bending = shape && !shape->bones.empty() ? dynamic_cast<SkinnedRenderer*>(owner.Get()) : nullptr;
    const auto device = !shape ? nullptr : bending ? meshes.Find(shape, bending->shapes) : meshes.Find(shape);
    if (device != mesh) {
        mesh = device;
        bounds = mesh ? mesh->bounds : Ogre::AxisAlignedBox();
        radius = mesh ? mesh->radius : 0;
        node->needUpdate();
    }
    if (bending)
        FollowBones(*bending);
    else
        FollowObject();
    const auto form = bending ? Shaders::Form::Bending : Shaders::Form::Rigid;
    const std::size_t count = mesh ? mesh->parts.size() : 0;
    while (parts.size() < count)
        parts.push_back(std::make_unique<Part>(*this, parts.size()));
    parts.resize(count);
    for (std::size_t i = 0; i < count; ++i) {
        const auto& materials = owner->materials;
        parts[i]->material =
            surfaces.Find(materials.empty() ? nullptr : materials[std::min(i, materials.size() - 1)].Get(), form);
        parts[i]->setCustomParameter(0, {owner->receiveShadows ? 1.F : 0.F, 0, 0, 0});
    }
}

const Ogre::String& Body::getMovableType() const {
    static const Ogre::String type = "Body";
    return type;
}

void Body::_notifyCurrentCamera(Ogre::Camera* camera) {
    MovableObject::_notifyCurrentCamera(camera);
    const float end = std::sqrt(node->getSquaredViewDepth(camera)) + radius;
    band = static_cast<std::uint16_t>(std::min(end * 2, 63.F));
}

void Body::_updateRenderQueue(Ogre::RenderQueue* queue) {
    for (const auto& part : parts)
        if (part->IsEmpty())
            continue;
        else if (part->material->getTechnique(0)->isTransparent())
            queue->addRenderable(part.get(), transparentGroup, mRenderQueuePriority);
        else
            queue->addRenderable(part.get(), mRenderQueueID, band);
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

void Body::Part::getWorldTransforms(Ogre::Matrix4* transforms) const {
    if (body.bones.empty())
        *transforms = body._getParentNodeFullTransform();
    else
        std::ranges::copy(body.bones, transforms);
}

std::uint16_t Body::Part::getNumWorldTransforms() const {
    return static_cast<std::uint16_t>(std::max<std::size_t>(body.bones.size(), 1));
}

Ogre::Real Body::Part::getSquaredViewDepth(const Ogre::Camera* camera) const {
    return body.node->getSquaredViewDepth(camera);
}

}
