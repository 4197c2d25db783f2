#pragma once

#include "base/engine/Renderer.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "base/engine/backend/drawing/DeviceMesh.h"
#include "base/engine/backend/drawing/Fingerprint.h"
#include "base/engine/backend/drawing/Spot.h"
#include "base/engine/backend/drawing/Surfaces.h"

#include <OgreMovableObject.h>
#include <OgreRenderable.h>
#include <memory>
#include <vector>

namespace tolvex {

// The library's counterpart of a mesh renderer.
class Body : public Ogre::MovableObject {
public:
    Body(MeshRenderer& owner, Ogre::SceneManager& scene);
    ~Body() override;
    Body(const Body&) = delete;
    Body& operator=(const Body&) = delete;

    // Uploads the meshes of a new object. Call it before the first update, because it may take long.
    void Prepare(DeviceMeshes& meshes);
    bool IsPrepared() const { return isPrepared; }
    // Applies all changes since the last frame and updates the materials.
    void Update(DeviceMeshes& meshes, Surfaces& surfaces, Shaders::Detail detail);
    // Selects materials for this level of detail, and the coarse mesh where possible.
    void Dress(Surfaces& surfaces, Shaders::Detail detail);
    const Ref<MeshRenderer>& Owner() const { return owner; }
    // True if nothing has changed for a while.
    bool IsStill() const { return unrest == 0; }
    void AddTo(Fingerprint& sum) const;
    // Also adds its bones, and the content of its textures.
    void AddLookTo(Fingerprint& sum) const;
    bool onBackdrop = false;

    // Whether it can be part of a block, and data for that. Objects in a studio can't, because other cameras don't see
    // them.
    bool CanBeJoined() const;
    bool isInStudio = false;
    const Mesh& Shape() const { return coarse ? *owner->mesh->Coarse() : *owner->mesh.Get(); }
    float Reach() const;
    std::shared_ptr<Material> MaterialOf(std::size_t part) const;

    const Ogre::String& getMovableType() const override;
    const Ogre::AxisAlignedBox& getBoundingBox() const override { return bounds; }
    float getBoundingRadius() const override { return radius; }
    // Render order of opaque objects: those that end near the camera come first, because they hide others.
    static std::uint16_t Band(float end) { return static_cast<std::uint16_t>(std::min(end * 2, 63.F)); }
    void _notifyCurrentCamera(Ogre::Camera* camera) override;
    void _updateRenderQueue(Ogre::RenderQueue* queue) override;
    void visitRenderables(Ogre::Renderable::Visitor* visitor, bool debug) override;

private:
    // The triangles of one material.
    class Part : public Ogre::Renderable {
    public:
        Part(const Body& body, std::size_t index) : body(body), index(index) {}

        Ogre::MaterialPtr material;

        bool IsEmpty() const { return body.mesh->parts[index]->indexCount == 0; }
        const Ogre::MaterialPtr& getMaterial() const override { return material; }
        void getRenderOperation(Ogre::RenderOperation& operation) override;
        void getWorldTransforms(Ogre::Matrix4* transforms) const override;
        std::uint16_t getNumWorldTransforms() const override;
        Ogre::Real getSquaredViewDepth(const Ogre::Camera* camera) const override;
        const Ogre::LightList& getLights() const override { return body.Lamps(); }
        bool getCastsShadows() const override { return body.getCastShadows(); }

    private:
        const Body& body;
        std::size_t index;
    };

    // Lights that reach the object, up to the limit of the shaders.
    const Ogre::LightList& Lamps() const;
    // Null if the mesh has no bones.
    SkinnedRenderer* Bending() const;
    void TakeMeshes(DeviceMeshes& meshes, const SkinnedRenderer* bending);
    void FollowObject();
    void FollowBones(SkinnedRenderer& bending);
    void CastSpot(SkinnedRenderer& bending, DeviceMeshes& meshes, Surfaces& surfaces);
    void WatchForChanges();

    Ref<MeshRenderer> owner;
    Ogre::AxisAlignedBox bounds;
    float radius = 0;
    std::uint16_t band = 0;
    Ogre::SceneNode* node;
    std::vector<Ogre::Matrix4> bones; // matrices to world space; empty without bones
    std::uint32_t moves = ~0U;
    bool isPrepared = false;
    std::shared_ptr<DeviceMesh> fine;
    std::shared_ptr<DeviceMesh> coarse; // only if it may be needed
    std::shared_ptr<DeviceMesh> mesh;   // the one in use
    std::vector<std::unique_ptr<Part>> parts;
    std::unique_ptr<Spot> spot;
    Fingerprint state;
    int age = 0;    // in frames
    int unrest = 0; // remaining frames in which it counts as moving
};

}
