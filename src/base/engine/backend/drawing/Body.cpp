/*
 * Makes one MeshRenderer drawable for the library. Update copies the owner's layer, meshes and
 * position or bones, chooses a material for each part and finally measures how long nothing has
 * changed. Its order matters: Dress needs the meshes and bones, and WatchForChanges needs the
 * materials that Dress has set. While drawing, the library asks the body for its bounds and queue
 * entries, and each Part for its triangles and transforms, which come from the state that Update
 * left behind.
 */
#include "base/engine/backend/drawing/Body.h"

#include "base/engine/RenderTexture.h"
#include "base/engine/SceneObject.h"
#include "base/engine/Stage.h"
#include "base/engine/backend/drawing/Convert.h"
#include "base/engine/backend/drawing/Lamp.h"
#include "base/engine/backend/drawing/LampLight.h"

#include <OgreCamera.h>
#include <OgreRenderQueue.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreTechnique.h>
#include <algorithm>
#include <cmath>
#include <numeric>

namespace tolvex {

namespace {

// Maximum distance of the surface from the bones.
constexpr float flesh = 0.4F;

// Number of frames without changes before an object counts as static. New objects may still be moving to their
// position.
constexpr int restlessFrames = 300;

// After all opaque objects; sorted by the library.
constexpr std::uint8_t transparentGroup = Ogre::RENDER_QUEUE_6;

// Converts the z axis, which has the opposite direction in the library.
Ogre::Matrix4 ToOgre(const Rows& m) {
    // Negates the row and the column of z, so m[10] changes its sign twice and stays the same. A
    // shift by 5 along z, in m[11], becomes -5.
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
    // Leaves the node alone while the object rests, so that the library needn't update it.
    if (moves == object.MoveCount()) return;
    node->setPosition(ToOgre(object.Position()));
    node->setOrientation(ToOgre(object.Rotation()));
    const Vector3 scale = object.Scale();
    node->setScale(scale.x, scale.y, scale.z);
    moves = object.MoveCount();
}

void Body::FollowBones(SkinnedRenderer& bending) {
    bones.clear();
    for (const Rows& rows : bending.BoneMatrices())
        bones.push_back(ToOgre(rows));
    // The box encloses the joints only, so flesh is added on each side: a half size of (0.3, 0.9,
    // 0.2) becomes (0.7, 1.3, 0.6). The bounds are relative to the node, which is moved to the
    // centre. This doesn't shift the picture, because Part::getWorldTransforms passes only the
    // bone matrices for a bending mesh.
    Ogre::AxisAlignedBox reach;
    for (const auto& bone : bending.Bones())
        if (bone) reach.merge(ToOgre(bone->Position()));
    // Without a single bone the box is empty and has no centre, so the previous bounds stay.
    if (!reach.isFinite()) return;
    // The library uses the node's position to find the lights that reach it.
    node->setPosition(reach.getCenter());
    const Ogre::Vector3 half = reach.getHalfSize() + flesh;
    bounds.setExtents(-half, half);
    radius = half.length();
}

// The library caches this list and updates it when something moves.
const Ogre::LightList& Body::Lamps() const {
    queryLights();
    const Ogre::Vector3 center = node->_getDerivedPosition();
    // The centre goes back to the game's coordinates here, hence the negated z.
    KeepStrongest(mLightList, {center.x, center.y, -center.z}, Reach(),
                  [](const Ogre::Light* light) { return ShaderLamp(Lamp::OwnerOf(*light)); });
    return mLightList;
}

SkinnedRenderer* Body::Bending() const {
    // A mesh without bones counts as rigid, even if its owner is a SkinnedRenderer.
    const bool bends = owner->mesh && !owner->mesh->bones.empty();
    return bends ? dynamic_cast<SkinnedRenderer*>(owner.Get()) : nullptr;
}

void Body::Prepare(DeviceMeshes& meshes) {
    TakeMeshes(meshes, Bending());
}

void Body::TakeMeshes(DeviceMeshes& meshes, const SkinnedRenderer* bending) {
    isPrepared = true;
    const auto& shape = owner->mesh.Get();
    // Skinned meshes may come close to the camera, so they keep their details.
    const bool hasCoarse = Stage::Get().NeedsCoarseMeshes() && !bending && shape && shape->Coarse();
    // Set before the early return below, because the stage's need for coarse meshes can change
    // while the fine mesh stays the same.
    coarse = hasCoarse ? meshes.Find(shape->Coarse()) : nullptr;
    const auto found = !shape ? nullptr : bending ? meshes.Find(shape, bending->shapes) : meshes.Find(shape);
    if (found == fine) return;
    fine = found;
    // For a bending mesh, these are only provisional: FollowBones replaces them, so it must run
    // after this method.
    bounds = fine ? fine->bounds : Ogre::AxisAlignedBox();
    radius = fine ? fine->radius : 0;
    node->needUpdate();
}

bool Body::CanBeJoined() const {
    // Requires a mesh, since Blocks reads its parts and vertices.
    return IsStill() && fine && !isInStudio && (getVisibilityFlags() & AllLayers) != 0;
}

float Body::Reach() const {
    const Vector3 scale = owner->Object().Scale();
    // The longest axis decides, so that the sphere encloses the stretched mesh: a radius of 2 with
    // the scale (1, 3, 1) gives 6.
    return radius * std::max({scale.x, scale.y, scale.z});
}

std::shared_ptr<Material> Body::MaterialOf(std::size_t part) const {
    const auto& materials = owner->materials;
    // Parts beyond the end of the list share the last material: with two materials, parts 1, 2 and
    // 3 all use the second. Null if the list is empty.
    return materials.empty() ? nullptr : materials[std::min(part, materials.size() - 1)].Get();
}

void Body::Update(DeviceMeshes& meshes, Surfaces& surfaces, Shaders::Detail detail) {
    // The layer decides both which cameras see the body and which lights may reach it.
    const LayerMask layer = MaskOf(owner->Object().GetLayer());
    setVisibilityFlags(layer);
    setLightMask(layer);
    const bool dynamicShadows = Stage::Get().dynamicShadows;
    // Without dynamic shadows, moving bodies cast none; those with a skeleton get a spot on the
    // ground instead. IsStill still refers to the previous frame here, since WatchForChanges runs
    // last.
    setCastShadows(owner->castShadows && (dynamicShadows || IsStill()));

    SkinnedRenderer* const bending = Bending();
    TakeMeshes(meshes, bending);
    if (bending) {
        FollowBones(*bending);
    } else {
        bones.clear();
        FollowObject();
    }
    if (!dynamicShadows && bending && bending->skeleton && owner->castShadows)
        CastSpot(*bending, meshes, surfaces);
    else
        spot.reset();
    Dress(surfaces, detail);
    WatchForChanges();
}

// The spot is as long and wide as the body above it, so that a lying fighter touches the floor.
void Body::CastSpot(SkinnedRenderer& bending, DeviceMeshes& meshes, Surfaces& surfaces) {
    constexpr float aboveGround = 0.015F;
    std::vector<Ogre::Vector3> places;
    for (const auto& bone : bending.Bones())
        if (bone) places.push_back(ToOgre(bone->Position()));
    // Also protects the division by the number of places below.
    if (places.empty()) return;
    const Ogre::Vector3 middle = std::accumulate(places.begin(), places.end(), Ogre::Vector3(0.F)) / places.size();
    // Sums of squared distances from the middle, seen from above. They show in which direction the
    // bones are spread the most.
    float xx = 0, xz = 0, zz = 0;
    for (const Ogre::Vector3& place : places) {
        const Ogre::Vector3 off = place - middle;
        xx += off.x * off.x;
        xz += off.x * off.z;
        zz += off.z * off.z;
    }
    // Half of this angle is the direction of the longest spread, from x towards z. A positive turn
    // around y leads from x to -z, hence the minus sign. Bones on the diagonal x = z have equal
    // sums, so atan2 gives 90 degrees and the turn is -45. If no direction prevails, the angle is
    // 0.
    const Ogre::Quaternion along(Ogre::Radian(-std::atan2(2 * xz, xx - zz) / 2), Ogre::Vector3::UNIT_Y);
    Ogre::AxisAlignedBox reach;
    // Measures in the turned coordinates, where the long side lies along x. The centre must be
    // turned back afterwards.
    for (const Ogre::Vector3& place : places)
        reach.merge(along.Inverse() * place);
    Ogre::Vector3 ground = along * reach.getCenter();
    // The height comes from the object and not from the bones, so the spot stays on the ground
    // when the body jumps without moving its object.
    ground.y = owner->Object().Position().y + aboveGround;
    if (!spot) spot = std::make_unique<Spot>();
    spot->Update(meshes, surfaces, ground, along, reach.getSize() + flesh);
}

void Body::Dress(Surfaces& surfaces, Shaders::Detail detail) {
    using enum Shaders::Detail;
    const auto form = bones.empty() ? Shaders::Form::Rigid : Shaders::Form::Bending;
    mesh = detail == Plain && coarse ? coarse : fine;
    // Coarse meshes never get the full detail.
    if (detail == Full && owner->mesh && owner->mesh->IsCoarse()) detail = Corners;
    const std::size_t count = mesh ? mesh->parts.size() : 0;
    while (parts.size() < count)
        parts.push_back(std::make_unique<Part>(*this, parts.size()));
    // Only shrinks here, after the loop has added what was missing. Each part's index must exist
    // in the chosen mesh, because getRenderOperation uses it unchecked. Without a mesh, no parts
    // remain.
    parts.resize(count);
    for (std::size_t i = 0; i < count; ++i) {
        parts[i]->material = surfaces.Find(MaterialOf(i), form, detail);
        parts[i]->setCustomParameter(0, {owner->receiveShadows ? 1.F : 0.F, 0, 0, 0});
    }
}

void Body::AddTo(Fingerprint& sum) const {
    // The address distinguishes bodies with equal states, so exchanging one for another changes
    // the sum.
    sum.Add(this);
    sum.Add(state);
}

void Body::AddLookTo(Fingerprint& sum) const {
    AddTo(sum);
    // The state contains neither the bones' pose nor the materials that Dress has chosen, so both
    // are added here.
    for (const Ogre::Matrix4& bone : bones)
        sum.Add(bone);
    for (const auto& part : parts)
        Surfaces::AddTo(sum, *part->material);
}

void Body::WatchForChanges() {
    Fingerprint now;
    now.Add(fine ? fine->number : 0);
    const SceneObject& object = owner->Object();
    now.Add(object.Position());
    now.Add(object.Rotation());
    now.Add(object.Scale());
    now.Add(std::array{getVisibilityFlags(), Ogre::uint32{owner->castShadows}, Ogre::uint32{owner->receiveShadows}});
    // Transparent objects show what moves behind them, and some textures change in each frame.
    bool changes = !bones.empty();
    for (const auto& part : parts)
        changes = changes || part->material->getTechnique(0)->isTransparent();
    for (const auto& asset : owner->materials) {
        const auto& material = asset.Get();
        if (!material) continue;
        now.Add(material.get());
        now.Add(material->Revision());
        changes = changes || dynamic_cast<const RenderTexture*>(material->GetTexture().get());
    }
    // Bending, transparent and render texture bodies restart the wait in each frame, so it never
    // runs out. Otherwise a change costs as many quiet frames as the body is old, up to the limit:
    // 10 at the age of 10, but 300 at the age of 1000. A body that is set up in its first frames
    // thus settles quickly.
    if (changes)
        unrest = restlessFrames;
    else if (now != state)
        unrest = std::min(age, restlessFrames);
    else if (unrest > 0)
        --unrest;
    state = now;
    ++age;
}

const Ogre::String& Body::getMovableType() const {
    static const Ogre::String type = "Body";
    return type;
}

void Body::_notifyCurrentCamera(Ogre::Camera* camera) {
    MovableObject::_notifyCurrentCamera(camera);
    // Measures to the far side of the bounding sphere, as Block does, so that the bands of both
    // are comparable.
    band = Band(std::sqrt(node->getSquaredViewDepth(camera)) + radius);
}

void Body::_updateRenderQueue(Ogre::RenderQueue* queue) {
    if (spot) queue->addRenderable(spot.get(), transparentGroup, mRenderQueuePriority);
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
    // Must write exactly as many matrices as getNumWorldTransforms announces: one for a rigid
    // body, otherwise one per bone. The bones are already in world coordinates, so the node's
    // transform must not be applied to them.
    if (body.bones.empty())
        *transforms = body._getParentNodeFullTransform();
    else
        std::ranges::copy(body.bones, transforms);
}

std::uint16_t Body::Part::getNumWorldTransforms() const {
    return static_cast<std::uint16_t>(std::max<std::size_t>(body.bones.size(), 1));
}

Ogre::Real Body::Part::getSquaredViewDepth(const Ogre::Camera* camera) const {
    // All parts of a body have the same depth, that of its node.
    return body.node->getSquaredViewDepth(camera);
}

}
