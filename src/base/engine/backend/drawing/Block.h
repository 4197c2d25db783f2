#pragma once

#include "base/engine/Material.h"
#include "base/engine/backend/drawing/Body.h"
#include "base/engine/backend/drawing/LampLight.h"

#include <OgreMovableObject.h>
#include <OgreRenderQueue.h>
#include <OgreRenderable.h>
#include <map>

namespace tolvex {

// Combines static neighbouring objects with the same material into one draw call, with precomputed light. With software
// rendering, separate draw calls and lighting in each frame would take half of the time.
class Block : public Ogre::MovableObject, public Ogre::Renderable {
public:
    static constexpr std::uint8_t queueGroup = Ogre::RENDER_QUEUE_3; // before all others

    explicit Block(Ogre::SceneManager& scene);
    ~Block() override;
    Block(const Block&) = delete;
    Block& operator=(const Block&) = delete;

    // Call once per frame. Rebuilds the block if an object or its light has changed.
    void Update(const std::vector<Body*>& members, const std::shared_ptr<Material>& material, Surfaces& surfaces,
                const LampLight& lamps);

    const Ogre::String& getMovableType() const override;
    const Ogre::AxisAlignedBox& getBoundingBox() const override { return joined->bounds; }
    float getBoundingRadius() const override { return joined->radius; }
    void _notifyCurrentCamera(Ogre::Camera* camera) override;
    void _updateRenderQueue(Ogre::RenderQueue* queue) override;
    void visitRenderables(Ogre::Renderable::Visitor* visitor, bool) override { visitor->visit(this, 0, false); }

    const Ogre::MaterialPtr& getMaterial() const override { return surface; }
    void getRenderOperation(Ogre::RenderOperation& operation) override;
    void getWorldTransforms(Ogre::Matrix4* transform) const override { *transform = Ogre::Matrix4::IDENTITY; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera* camera) const override;
    const Ogre::LightList& getLights() const override { return queryLights(); }

private:
    Ogre::SceneNode* node;
    std::uint16_t band = 0; // same as Body's
    Ogre::MaterialPtr surface;
    Fingerprint state;
    std::unique_ptr<DeviceMesh> joined;
    std::unique_ptr<Ogre::VertexData> lit;
};

// All blocks of the scene.
class Blocks {
public:
    explicit Blocks(Ogre::SceneManager& scene) : scene(scene) {}

    // Combines all suitable objects.
    void Update(const std::map<const Component*, std::unique_ptr<Body>>& bodies, Surfaces& surfaces,
                const LampLight& lamps);
    void SetVisible(bool visible);

private:
    // Blocks are split by position, so that invisible ones can be skipped.
    using Key = std::tuple<std::shared_ptr<Material>, LayerMask, int, int>;

    Ogre::SceneManager& scene;
    std::map<Key, std::unique_ptr<Block>> blocks;
};

}
