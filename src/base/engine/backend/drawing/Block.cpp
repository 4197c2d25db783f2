/*
 * Joins the triangles of still bodies into larger meshes with lamp light computed in advance.
 * Blocks::Update groups the bodies by material, visibility flags and floor cell, drops blocks that
 * have lost all members and updates the others. Block::Update then copies the members into one
 * mesh in world coordinates, but only if the fingerprint of lamps and members has changed. The
 * library's callbacks read that mesh, so a block needs its first Update before the library asks
 * for its bounds or draws it.
 */
#include "base/engine/backend/drawing/Block.h"

#include "base/engine/SceneObject.h"

#include <OgreCamera.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// Edge of a square cell on the floor. An object belongs to the cell of its position, so a large
// one may reach beyond it.
constexpr float longestSide = 8;

// Must match OnSide in the shader Solid.
Vector2 OnSide(Vector3 normal, Vector3 place) {
    // Projects along the axis in which the normal is longest, which distorts the texture least. On
    // a floor with the normal (0, 1, 0), the place (2, 3, 5) gives (2, -5).
    const float x = std::abs(normal.x);
    const float y = std::abs(normal.y);
    const float z = std::abs(normal.z);
    if (x > y && x > z) return {place.z, -place.y};
    return y > z ? Vector2{place.x, -place.z} : Vector2{place.x, -place.y};
}

}

Block::Block(Ogre::SceneManager& scene) : node(scene.getRootSceneNode()->createChildSceneNode()) {
    _notifyManager(&scene);
    node->attachObject(this);
}

Block::~Block() {
    node->detachObject(this);
    node->getCreator()->destroySceneNode(node);
}

void Block::Update(const std::vector<Body*>& members, const std::shared_ptr<Material>& material, Surfaces& surfaces,
                   const LampLight& lamps) {
    surface = surfaces.Find(material, Shaders::Form::Rigid, Shaders::Detail::Lit);
    Fingerprint now = lamps.State();
    for (const Body* member : members)
        member->AddTo(now);
    if (joined && state == now) return;
    state = now;
    const bool isTiled = surfaces.IsTiled(material);
    Mesh whole;
    std::vector<Vector3> light;
    whole.parts.emplace_back();
    for (const Body* member : members) {
        const Mesh& shape = member->Shape();
        const SceneObject& object = member->Owner()->Object();
        const Vector3 scale = object.Scale();
        const Quaternion turn = object.Rotation();
        // Normals need the inverse scale to stay perpendicular to a stretched surface. With the
        // scale (2, 1, 1), (0.7, 0.7, 0) becomes (0.35, 0.7, 0) before it gets the length 1 again.
        const Vector3 flat(1 / scale.x, 1 / scale.y, 1 / scale.z);
        const auto first = static_cast<std::uint32_t>(whole.positions.size());
        for (std::size_t i = 0; i < shape.positions.size(); ++i) {
            // A shape may lack normals, colours or uvs. Defaults fill the gaps, because one index
            // selects from all lists of the joined mesh.
            const Vector3 normal = i < shape.normals.size() ? shape.normals[i] : Vector3();
            whole.positions.push_back(object.Position() + turn * (shape.positions[i] * scale));
            whole.normals.push_back((turn * (normal * flat)).Normalized());
            whole.colors.push_back(i < shape.colors.size() ? shape.colors[i] : UiColor());
            whole.uvs.push_back(isTiled                ? OnSide(normal, shape.positions[i])
                                : i < shape.uvs.size() ? shape.uvs[i]
                                                       : Vector2());
        }
        // This call gets the index of the member's first vertex, so its vertices must already be
        // in the joined mesh.
        std::ranges::copy(lamps.At(whole, first, object, member->Reach()), std::back_inserter(light));
        // Other parts of the member belong to the blocks of their own materials. If 100 vertices
        // precede this member, its corner 3 becomes 103.
        for (std::size_t part = 0; part < shape.parts.size(); ++part)
            if (member->MaterialOf(part) == material)
                for (const std::uint32_t corner : shape.parts[part])
                    whole.parts[0].push_back(first + corner);
    }
    joined = std::make_unique<DeviceMesh>(whole);
    lit = joined->WithLight(light);
    // The bounds may have changed, and the library must update those of the node.
    node->needUpdate();
}

const Ogre::String& Block::getMovableType() const {
    static const Ogre::String type = "Block";
    return type;
}

void Block::_notifyCurrentCamera(Ogre::Camera* camera) {
    MovableObject::_notifyCurrentCamera(camera);
    // Uses the far side of the block: 10 to the centre and a half diagonal of 3 give 13.
    const float away = (joined->bounds.getCenter() - camera->getDerivedPosition()).length();
    band = Body::Band(away + joined->bounds.getHalfSize().length());
}

void Block::_updateRenderQueue(Ogre::RenderQueue* queue) {
    queue->addRenderable(this, queueGroup, band);
}

void Block::getRenderOperation(Ogre::RenderOperation& operation) {
    operation.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
    operation.useIndexes = true;
    // These vertices contain the light. The indexes come from the joined mesh, so both must stem
    // from the same rebuild.
    operation.vertexData = lit.get();
    operation.indexData = joined->parts[0].get();
}

Ogre::Real Block::getSquaredViewDepth(const Ogre::Camera* camera) const {
    return (joined->bounds.getCenter() - camera->getDerivedPosition()).squaredLength();
}

void Blocks::Update(const std::map<const Component*, std::unique_ptr<Body>>& bodies, Surfaces& surfaces,
                    const LampLight& lamps) {
    std::map<Key, std::vector<Body*>> members;
    for (const auto& [owner, body] : bodies) {
        if (!body->CanBeJoined()) continue;
        const Vector3 place = body->Owner()->Object().Position();
        // Rounds down, not towards zero: -3 lies in cell -1 and 3 in cell 0, while a plain cast
        // would put both into 0.
        const auto cell = [](float at) { return static_cast<int>(std::floor(at / longestSide)); };
        for (std::size_t part = 0; part < body->Shape().parts.size(); ++part) {
            auto& sharing = members[{body->MaterialOf(part), body->getVisibilityFlags(), cell(place.x), cell(place.z)}];
            // The parts of a body follow each other directly, so comparing with the last entry is
            // enough to add it once per block, even if several parts share a material.
            if (sharing.empty() || sharing.back() != body.get()) sharing.push_back(body.get());
        }
    }
    std::erase_if(blocks, [&](const auto& entry) { return !members.contains(entry.first); });
    for (auto& [key, sharing] : members) {
        // Small objects are usually in front of large ones, so draw them first to hide what is behind.
        std::ranges::stable_sort(sharing, {}, &Body::Reach);
        auto& block = blocks[key];
        if (!block) block = std::make_unique<Block>(scene);
        block->setVisibilityFlags(std::get<LayerMask>(key));
        block->Update(sharing, std::get<0>(key), surfaces, lamps);
    }
}

void Blocks::SetVisible(bool visible) {
    for (const auto& [key, block] : blocks)
        block->setVisible(visible);
}

}
