#pragma once

#include "base/engine/Layer.h"
#include "base/engine/UiDrawList.h"
#include "base/engine/backend/drawing/Squares.h"
#include "base/engine/backend/drawing/Surfaces.h"

#include <OgreMovableObject.h>
#include <OgreRenderable.h>
#include <OgreVertexIndexData.h>
#include <memory>
#include <vector>

namespace tolvex {

// The widgets of one camera: one buffer of quads, and a draw call for each change of clip area or texture.
class WidgetLayer : public Ogre::MovableObject {
public:
    WidgetLayer(Ogre::SceneManager& scene, const Ogre::Camera& camera);
    ~WidgetLayer() override;
    WidgetLayer(const WidgetLayer&) = delete;
    WidgetLayer& operator=(const WidgetLayer&) = delete;

    void Update(const UiDrawList& list, Surfaces& surfaces, LayerMask layers);
    // Adds a number that changes with the content.
    void AddTo(Fingerprint& sum) const;

    // Draw calls in this group keep the order of their priority. Only widgets use it.
    static constexpr std::uint8_t queueGroup = 95;

    const Ogre::String& getMovableType() const override;
    const Ogre::AxisAlignedBox& getBoundingBox() const override { return Ogre::AxisAlignedBox::BOX_INFINITE; }
    float getBoundingRadius() const override { return 1e9F; }
    bool isVisible() const override;
    void _notifyCurrentCamera(Ogre::Camera* current) override;
    void _updateRenderQueue(Ogre::RenderQueue* queue) override;
    void visitRenderables(Ogre::Renderable::Visitor* visitor, bool debug) override;

private:
    class Draw : public Ogre::Renderable {
    public:
        explicit Draw(WidgetLayer& layer) : layer(layer) {}

        Ogre::MaterialPtr material;
        Ogre::IndexData indices;
        std::uint16_t order = 0;
        std::size_t source = 0; // index of the draw call in the list
        Shaders::Detail detail = Shaders::Detail::Full;

        const Ogre::MaterialPtr& getMaterial() const override { return material; }
        void getRenderOperation(Ogre::RenderOperation& operation) override;
        void getWorldTransforms(Ogre::Matrix4* transform) const override { *transform = Ogre::Matrix4::IDENTITY; }
        Ogre::Real getSquaredViewDepth(const Ogre::Camera*) const override { return 0; }
        const Ogre::LightList& getLights() const override;

    private:
        WidgetLayer& layer;
    };

    // Splits a draw call, so that large areas use the cheapest shader that can draw them. `detail` can draw all of it.
    void Split(const UiDrawList& list, std::size_t source, std::size_t first, std::size_t end, Shaders::Detail detail);
    Shaders::Detail CheapestFor(const UiQuad& quad, const UiState& state, Shaders::Detail detail) const;
    // Whether the clip area changes the visible part of a quad.
    bool Cuts(const UiClip& clip, const UiQuad& quad) const;
    void Add(const UiDrawList& list, std::size_t source, std::size_t first, std::size_t end, Shaders::Detail detail);

    Ogre::SceneManager& scene;
    const Ogre::Camera& camera;
    bool current = false;
    const UiDrawList* shown = nullptr;
    std::uint32_t revision = 0;
    std::uint64_t number = 0; // identifies the current content, unique among all layers
    Squares squares{sizeof(UiVertex)};
    std::vector<std::unique_ptr<Draw>> draws;
    std::size_t drawCount = 0;
};

}
