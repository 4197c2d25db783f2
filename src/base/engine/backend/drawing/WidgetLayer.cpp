#include "base/engine/backend/drawing/WidgetLayer.h"

#include <OgreCamera.h>
#include <OgreHardwareBufferManager.h>
#include <OgreRenderQueue.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <bit>
#include <cstring>

namespace tolvex {

namespace {

// The shader computes with endless edges where nothing is clipped.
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
    Ogre::VertexDeclaration& layout = *vertices.vertexDeclaration;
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

void WidgetLayer::Reserve(std::size_t wanted) {
    if (wanted <= room) return;
    room = std::bit_ceil(std::max<std::size_t>(wanted, 256));
    Ogre::HardwareBufferManager& manager = Ogre::HardwareBufferManager::getSingleton();
    quads = manager.createVertexBuffer(sizeof(UiVertex), room * 4,
                                       Ogre::HardwareBuffer::HBU_DYNAMIC_WRITE_ONLY_DISCARDABLE);
    vertices.vertexBufferBinding->setBinding(0, quads);

    std::vector<std::uint32_t> order;
    order.reserve(room * 6);
    for (std::uint32_t first = 0; first < room * 4; first += 4)
        order.insert(order.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    indices = manager.createIndexBuffer(Ogre::HardwareIndexBuffer::IT_32BIT, order.size(),
                                        Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    indices->writeData(0, order.size() * sizeof(std::uint32_t), order.data(), true);
}

void WidgetLayer::Update(const UiDrawList& list, Surfaces& surfaces, LayerMask layers) {
    setVisibilityFlags(layers);
    const bool changed = shown != &list || revision != list.Revision();
    if (changed && !list.Quads().empty()) {
        Reserve(list.Quads().size());
        const std::size_t size = list.Quads().size() * sizeof(UiQuad);
        std::memcpy(quads->lock(0, size, Ogre::HardwareBuffer::HBL_DISCARD), list.Quads().data(), size);
        quads->unlock();
        vertices.vertexCount = list.Quads().size() * 4;
    }
    shown = &list;
    revision = list.Revision();

    drawCount = list.Draws().size();
    while (draws.size() < drawCount)
        draws.push_back(std::make_unique<Draw>(*this));
    for (std::size_t i = 0; i < drawCount; ++i) {
        const UiDrawList::Draw& from = list.Draws()[i];
        Draw& draw = *draws[i];
        // Every time: a picture may have changed though the list has not.
        draw.material = surfaces.FindForWidgets(from.state);
        if (!changed) continue;
        draw.indices.indexBuffer = indices;
        draw.indices.indexStart = from.firstQuad * std::size_t{6};
        draw.indices.indexCount = from.quadCount * std::size_t{6};
        draw.order = static_cast<std::uint16_t>(from.order);
        draw.setCustomParameter(0, Area(from.state.clip));
        draw.setCustomParameter(1, Softness(from.state.clip));
    }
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
    operation.vertexData = &layer.vertices;
    operation.indexData = &indices;
}

const Ogre::LightList& WidgetLayer::Draw::getLights() const {
    static const Ogre::LightList none;
    return none;
}

}
