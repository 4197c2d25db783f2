#include "base/engine/backend/drawing/WidgetLayer.h"

#include <OgreCamera.h>
#include <OgreRenderQueue.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <cmath>

namespace tolvex {

namespace {

// Without clipping, the shader uses very distant edges.
constexpr float farAway = 1e9F;

Ogre::Vector4 Area(const std::optional<UiClip>& clip) {
    if (!clip) return {-farAway, -farAway, farAway, farAway};
    return {clip->area.x, clip->area.y, clip->area.Right(), clip->area.Top()};
}

Ogre::Vector4 Softness(const std::optional<UiClip>& clip) {
    return clip ? Ogre::Vector4(clip->softness.x, clip->softness.y, 0, 0) : Ogre::Vector4::ZERO;
}

}

WidgetLayer::WidgetLayer(Ogre::SceneManager& scene, const Ogre::Camera& camera)
    : MovableObject("widgets of " + camera.getName()), scene(scene), camera(camera) {
    Ogre::VertexDeclaration& layout = *squares.vertices.vertexDeclaration;
    layout.addElement(0, offsetof(UiVertex, position), Ogre::VET_FLOAT3, Ogre::VES_POSITION);
    layout.addElement(0, offsetof(UiVertex, color), Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE);
    layout.addElement(0, offsetof(UiVertex, uv), Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES, 0);
    layout.addElement(0, offsetof(UiVertex, halfSize), Ogre::VET_FLOAT4, Ogre::VES_TEXTURE_COORDINATES, 1);
    layout.addElement(0, offsetof(UiVertex, lineColor), Ogre::VET_UBYTE4_NORM, Ogre::VES_TEXTURE_COORDINATES, 2);
    layout.addElement(0, offsetof(UiVertex, fill), Ogre::VET_UBYTE4, Ogre::VES_TEXTURE_COORDINATES, 3);
    static_assert(offsetof(UiVertex, line) == offsetof(UiVertex, halfSize) + 3 * sizeof(float));
    setCastShadows(false);
    _notifyManager(&scene);
    scene.getRootSceneNode()->attachObject(this);
}

WidgetLayer::~WidgetLayer() {
    scene.getRootSceneNode()->detachObject(this);
}

void WidgetLayer::Update(const UiDrawList& list, Surfaces& surfaces, LayerMask layers) {
    setVisibilityFlags(layers);
    const bool changed = shown != &list || revision != list.Revision();
    if (changed) {
        static std::uint64_t written = 0;
        squares.Write(list.Quads().data(), list.Quads().size());
        number = ++written;
    }
    shown = &list;
    revision = list.Revision();

    if (changed) Split(list);
    for (std::size_t i = 0; i < drawCount; ++i) {
        // Update in each frame, because a texture can change without the list.
        Draw& draw = *draws[i];
        draw.material = surfaces.FindForWidgets(list.Draws()[draw.source].state, draw.detail);
    }
}

void WidgetLayer::Add(const UiDrawList& list, std::size_t source, std::size_t first, std::size_t end,
                      Shaders::Detail detail) {
    if (first == end) return;
    if (draws.size() == drawCount) draws.push_back(std::make_unique<Draw>(*this));
    Draw& draw = *draws[drawCount];
    draw.source = source;
    draw.detail = detail;
    draw.indices.indexBuffer = squares.Indices();
    draw.indices.indexStart = first * 6;
    draw.indices.indexCount = (end - first) * 6;
    draw.order = static_cast<std::uint16_t>(drawCount++);
    const auto& clip = list.Draws()[source].state.clip;
    draw.setCustomParameter(0, Area(clip));
    draw.setCustomParameter(1, Softness(clip));
}

void WidgetLayer::Split(const UiDrawList& list) {
    constexpr float large = 20000; // in square units; for less, an extra draw call isn't worth it
    const auto isText = [&](std::size_t quad) {
        const UiFill fill = list.Quads()[quad][0].fill;
        return fill == UiFill::Glyph || fill == UiFill::Emoji;
    };
    const auto size = [&](std::size_t quad) {
        const Vector3 across = list.Quads()[quad][2].position - list.Quads()[quad][0].position;
        return std::abs(across.x * across.y);
    };
    drawCount = 0;
    for (std::size_t source = 0; source < list.Draws().size(); ++source) {
        std::size_t first = list.Draws()[source].firstQuad;
        const std::size_t end = first + list.Draws()[source].quadCount;
        for (std::size_t next = first; next < end; ++next) {
            const std::size_t begin = next;
            float area = 0;
            for (; next < end && !isText(next); ++next)
                area += size(next);
            if (area < large) continue;
            Add(list, source, first, begin, Shaders::Detail::Full);
            Add(list, source, begin, next, Shaders::Detail::Plain);
            first = next;
        }
        Add(list, source, first, end, Shaders::Detail::Full);
    }
}

void WidgetLayer::AddTo(Fingerprint& sum) const {
    sum.Add(number);
    for (std::size_t i = 0; i < drawCount; ++i)
        Surfaces::AddTo(sum, *draws[i]->material);
}

const Ogre::String& WidgetLayer::getMovableType() const {
    static const Ogre::String type = "WidgetLayer";
    return type;
}

void WidgetLayer::_notifyCurrentCamera(Ogre::Camera* now) {
    MovableObject::_notifyCurrentCamera(now);
    current = now == &camera;
}

bool WidgetLayer::isVisible() const {
    return current && MovableObject::isVisible();
}

void WidgetLayer::_updateRenderQueue(Ogre::RenderQueue* queue) {
    for (std::size_t i = 0; i < drawCount; ++i)
        if (draws[i]->indices.indexCount > 0) queue->addRenderable(draws[i].get(), queueGroup, draws[i]->order);
}

void WidgetLayer::visitRenderables(Ogre::Renderable::Visitor* visitor, bool) {
    for (std::size_t i = 0; i < drawCount; ++i)
        visitor->visit(draws[i].get(), 0, false);
}

void WidgetLayer::Draw::getRenderOperation(Ogre::RenderOperation& operation) {
    operation.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
    operation.useIndexes = true;
    operation.vertexData = &layer.squares.vertices;
    operation.indexData = &indices;
}

const Ogre::LightList& WidgetLayer::Draw::getLights() const {
    static const Ogre::LightList none;
    return none;
}

}
