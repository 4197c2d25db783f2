/*
 * Declares an object that is both the movable item in Ogre's scene and the one thing it renders.
 * It owns its buffers and a scene node, while the particles stay with the effect and are read from
 * there.
 */
#pragma once

#include "base/engine/ParticleEffect.h"
#include "base/engine/backend/drawing/Squares.h"
#include "base/engine/backend/drawing/Surfaces.h"

#include <OgreMovableObject.h>
#include <OgreRenderable.h>
#include <OgreVertexIndexData.h>

namespace tolvex {

// The library's counterpart of a particle effect: squares that face the camera.
class Cloud : public Ogre::MovableObject, private Ogre::Renderable {
public:
    Cloud(ParticleEffect& owner, Ogre::SceneManager& scene);
    ~Cloud() override;
    // The node keeps a pointer to this object, so a copy would not be attached.
    Cloud(const Cloud&) = delete;
    Cloud& operator=(const Cloud&) = delete;

    void Update(Surfaces& surfaces);
    const Ref<ParticleEffect>& Owner() const { return owner; }
    // A hidden effect counts as empty, so it doesn't make a view change in every frame.
    bool IsEmpty() const { return !owner->visible || owner->Particles().empty(); }

    const Ogre::String& getMovableType() const override;
    const Ogre::AxisAlignedBox& getBoundingBox() const override { return bounds; }
    float getBoundingRadius() const override { return bounds.isNull() ? 0 : bounds.getHalfSize().length(); }
    void _notifyCurrentCamera(Ogre::Camera* camera) override;
    void _updateRenderQueue(Ogre::RenderQueue* queue) override;
    void visitRenderables(Ogre::Renderable::Visitor* visitor, bool debug) override;

private:
    const Ogre::MaterialPtr& getMaterial() const override { return material; }
    void getRenderOperation(Ogre::RenderOperation& operation) override;
    // The corners are already in world space, so any other matrix would move them twice.
    void getWorldTransforms(Ogre::Matrix4* transform) const override { *transform = Ogre::Matrix4::IDENTITY; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera* camera) const override;
    const Ogre::LightList& getLights() const override { return queryLights(); }

    Ref<ParticleEffect> owner;
    Ogre::SceneNode* node;
    Ogre::AxisAlignedBox bounds;
    Ogre::MaterialPtr material;
    Squares squares;
    Ogre::IndexData indices;
};

}
