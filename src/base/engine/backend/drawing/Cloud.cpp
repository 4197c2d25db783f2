/*
 * Turns the particles of an effect into textured squares that face the camera. Update sets the
 * material and the bounds once for all cameras. For each camera, _notifyCurrentCamera then writes
 * the corners in world space, and _updateRenderQueue queues the cloud if that gave any indices.
 * The buffers are shared by all cameras, so they hold the squares of the latest one.
 */
#include "base/engine/backend/drawing/Cloud.h"

#include "base/engine/SceneObject.h"
#include "base/engine/backend/drawing/Convert.h"

#include <OgreCamera.h>
#include <OgreRenderQueue.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace tolvex {

namespace {

// The layout in the constructor describes these fields to the library by type and offset, so both
// must change together.
struct Corner {
    Ogre::Vector3f position;
    Ogre::Vector3f normal;
    UiColor color;
    Vector2 uv;
};

}

Cloud::Cloud(ParticleEffect& owner, Ogre::SceneManager& scene)
    : owner(&owner), node(scene.getRootSceneNode()->createChildSceneNode()), squares(sizeof(Corner)) {
    // The cloud isn't created by a factory of the scene, so it has to introduce itself to the
    // manager.
    _notifyManager(&scene);
    node->attachObject(this);
    setCastShadows(false);
    // Groups are rendered in ascending order, so this one follows the library's main group.
    setRenderQueueGroup(Ogre::RENDER_QUEUE_6);
    Ogre::VertexDeclaration& layout = *squares.vertices.vertexDeclaration;
    layout.addElement(0, offsetof(Corner, position), Ogre::VET_FLOAT3, Ogre::VES_POSITION);
    layout.addElement(0, offsetof(Corner, normal), Ogre::VET_FLOAT3, Ogre::VES_NORMAL);
    layout.addElement(0, offsetof(Corner, color), Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE);
    layout.addElement(0, offsetof(Corner, uv), Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES);
}

Cloud::~Cloud() {
    node->detachObject(this);
    // The scene manager owns the node, so it must be destroyed there, and only after the cloud is
    // detached.
    node->getCreator()->destroySceneNode(node);
}

void Cloud::Update(Surfaces& surfaces) {
    const SceneObject& object = owner->Object();
    setVisibilityFlags(MaskOf(object.GetLayer()));
    material = surfaces.Find(owner->materials.empty() ? nullptr : owner->materials[0].Get());
    Ogre::AxisAlignedBox reach;
    for (const Particle& particle : owner->Particles()) {
        const Ogre::Vector3 place = ToOgre(owner->inWorld ? particle.position : object.ToWorld(particle.position));
        // Adds the full size in each direction. Without stretch, a corner is at most about 0.71
        // times the size away from the centre, so the box fits any turn and any camera.
        reach.merge(place - particle.size);
        reach.merge(place + particle.size);
    }
    bounds = reach;
    node->needUpdate();
}

// Particles face the camera, so their squares are computed for each camera.
void Cloud::_notifyCurrentCamera(Ogre::Camera* camera) {
    MovableObject::_notifyCurrentCamera(camera);
    const auto& particles = owner->Particles();
    const SceneObject& object = owner->Object();
    const Ogre::Vector3 right = camera->getDerivedRight();
    const Ogre::Vector3 up = camera->getDerivedUp();
    const Ogre::Vector3 back = -camera->getDerivedDirection();
    std::vector<Corner> written;
    written.reserve(particles.size() * 4);
    for (const Particle& particle : particles) {
        const Ogre::Vector3 place = ToOgre(owner->inWorld ? particle.position : object.ToWorld(particle.position));
        // A velocity is a direction, so it is rotated with the object but not moved.
        const Ogre::Vector3 flight = ToOgre(owner->inWorld ? particle.velocity : object.Rotation() * particle.velocity);
        float turn = Ogre::Degree(particle.angle).valueRadians();
        float length = particle.size / 2;
        // Stretched particles point along their flight as the camera sees it, which replaces their
        // own angle. With size 2, stretch 0.5, across 3 and along 4, `ahead` points to 0.6 right
        // and 0.8 up, and the half length grows from 1 to 1 + 5 * 0.5 / 2 = 2.25.
        if (owner->stretch > 0) {
            const float across = flight.dotProduct(right);
            const float along = flight.dotProduct(up);
            turn = std::atan2(-across, along);
            length += std::sqrt(across * across + along * along) * owner->stretch / 2;
        }
        const Ogre::Vector3 side = (right * std::cos(turn) + up * std::sin(turn)) * (particle.size / 2);
        const Ogre::Vector3 ahead = (up * std::cos(turn) - right * std::sin(turn)) * length;
        constexpr std::array<Vector2, 4> corners{Vector2{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
        for (const Vector2 at : corners) {
            // Texture rows run downwards, so the lower left corner (-1, -1) gets (0, 1) and the
            // upper right one (1, 1) gets (1, 0).
            written.push_back({Ogre::Vector3f((place + side * at.x + ahead * at.y).ptr()),
                               Ogre::Vector3f(back.ptr()),
                               UiColor(particle.color),
                               {at.x * 0.5F + 0.5F, 0.5F - at.y * 0.5F}});
        }
    }
    squares.Write(written.data(), particles.size());
    indices.indexBuffer = squares.Indices();
    // Two triangles per square: 3 particles give 12 corners and 18 indices.
    indices.indexCount = particles.size() * 6;
}

const Ogre::String& Cloud::getMovableType() const {
    static const Ogre::String type = "Cloud";
    return type;
}

void Cloud::_updateRenderQueue(Ogre::RenderQueue* queue) {
    if (owner->visible && indices.indexCount > 0) queue->addRenderable(this, mRenderQueueID, mRenderQueuePriority);
}

void Cloud::visitRenderables(Ogre::Renderable::Visitor* visitor, bool) {
    visitor->visit(this, 0, false);
}

void Cloud::getRenderOperation(Ogre::RenderOperation& operation) {
    operation.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
    operation.useIndexes = true;
    operation.vertexData = &squares.vertices;
    operation.indexData = &indices;
}

Ogre::Real Cloud::getSquaredViewDepth(const Ogre::Camera* camera) const {
    // A null box has no centre. Otherwise the whole cloud is sorted by one depth, whatever the
    // places of its particles.
    return bounds.isNull() ? 0 : (bounds.getCenter() - camera->getDerivedPosition()).squaredLength();
}

}
