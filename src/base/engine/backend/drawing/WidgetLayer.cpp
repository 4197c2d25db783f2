/*
 * Draws a UI list as one movable object that only its own camera sees. When the list or its
 * revision changes, Update uploads the quads, and Split cuts each draw of the list into ranges to
 * give large areas a cheaper shader. Add turns a range into a Draw that points to its part of the
 * shared index buffer. Update then fetches the materials, and the library collects the Draws
 * through the render queue. Draws past drawCount are spares from longer lists, so rendering must
 * stop there.
 */
#include "base/engine/backend/drawing/WidgetLayer.h"

#include <OgreCamera.h>
#include <OgreRenderQueue.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <algorithm>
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
    // The FLOAT4 above reads four floats from halfSize on, and the last of them must be line.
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
        // Write comes before Split, because growing replaces the index buffer that Add copies into
        // each Draw.
        squares.Write(list.Quads().data(), list.Quads().size());
        // The counter is shared by all layers, so no two uploads have the same number in a
        // fingerprint, even if one layer replaces another at the same address.
        number = ++written;
    }
    shown = &list;
    revision = list.Revision();

    if (changed) {
        drawCount = 0;
        for (std::size_t source = 0; source < list.Draws().size(); ++source) {
            const std::size_t first = list.Draws()[source].firstQuad;
            Split(list, source, first, first + list.Draws()[source].quadCount, Shaders::Detail::Full);
        }
        for (std::size_t i = drawCount; i < draws.size(); ++i)
            draws[i]->material.reset(); // so that its texture can be freed
    }
    for (std::size_t i = 0; i < drawCount; ++i) {
        // Update in each frame, because a texture can change without the list.
        Draw& draw = *draws[i];
        draw.material = surfaces.FindForWidgets(list.Draws()[draw.source].state, draw.detail);
    }
}

void WidgetLayer::Add(const UiDrawList& list, std::size_t source, std::size_t first, std::size_t end,
                      Shaders::Detail detail) {
    if (first == end) return;
    // Held by pointer, so that growing the list doesn't move a Draw that the library may refer to.
    if (draws.size() == drawCount) draws.push_back(std::make_unique<Draw>(*this));
    Draw& draw = *draws[drawCount];
    draw.source = source;
    draw.detail = detail;
    draw.indices.indexBuffer = squares.Indices();
    // Each quad has six indices: quads 3 and 4 (first 3, end 5) start at 18 and count 12.
    draw.indices.indexStart = first * 6;
    draw.indices.indexCount = (end - first) * 6;
    // Ascending priorities keep the order of the list, so later widgets cover earlier ones.
    draw.order = static_cast<std::uint16_t>(drawCount++);
    const auto& clip = list.Draws()[source].state.clip;
    draw.setCustomParameter(0, Area(clip));
    draw.setCustomParameter(1, Softness(clip));
}

// For ten quads at Full, where 4 to 7 hold no text and cover 30000 units, this adds 0 to 3 at
// Full, splits 4 to 7 again at Plain, and leaves 8 and 9 to the last Add. Small runs stay in the
// current range at the costlier detail. The recursion ends because CheapestFor goes from Full to
// Plain to Picture or Flat and never back.
void WidgetLayer::Split(const UiDrawList& list, std::size_t source, std::size_t first, std::size_t end,
                        Shaders::Detail detail) {
    constexpr float large = 20000; // in square units; for less, an extra draw call isn't worth it
    const auto cheapest = [&](std::size_t quad) {
        return CheapestFor(list.Quads()[quad], list.Draws()[source].state, detail);
    };
    const auto size = [&](std::size_t quad) {
        const Vector3 across = list.Quads()[quad][2].position - list.Quads()[quad][0].position;
        return std::abs(across.x * across.y);
    };
    for (std::size_t next = first; next < end;) {
        const std::size_t begin = next;
        const Shaders::Detail cheaper = cheapest(begin);
        float area = 0;
        for (; next < end && cheapest(next) == cheaper; ++next)
            area += size(next);
        if (cheaper == detail || area < large) continue;
        Add(list, source, first, begin, detail);
        Split(list, source, begin, next, cheaper);
        first = next;
    }
    Add(list, source, first, end, detail);
}

Shaders::Detail WidgetLayer::CheapestFor(const UiQuad& quad, const UiState& state, Shaders::Detail detail) const {
    using enum Shaders::Detail;
    // The first corner speaks for the quad, so all four must agree on the fill, line and cut.
    const UiVertex& corner = quad[0];
    if (detail == Full) return corner.fill == UiFill::Glyph || corner.fill == UiFill::Emoji ? Full : Plain;
    if (detail != Plain || (state.clip && Cuts(*state.clip, quad))) return detail;
    if (corner.fill == UiFill::Picture) return Picture;
    const bool isFlat = corner.cut == 0 && corner.line == 0 && (corner.cutCorners & UiSharpEdges) != 0;
    return isFlat ? Flat : Plain;
}

bool WidgetLayer::Cuts(const UiClip& clip, const UiQuad& quad) const {
    constexpr float tolerance = 0.01F;
    Vector2 low = quad[0].position.XY();
    Vector2 high = low;
    for (const UiVertex& corner : quad) {
        low = {std::min(low.x, corner.position.x), std::min(low.y, corner.position.y)};
        high = {std::max(high.x, corner.position.x), std::max(high.y, corner.position.y)};
    }
    // What lies outside the window can't be seen, so a clip that cuts only there doesn't count.
    if (camera.getProjectionType() == Ogre::PT_ORTHOGRAPHIC) {
        const Ogre::Vector3& middle = camera.getDerivedPosition();
        const Vector2 half{camera.getOrthoWindowWidth() / 2, camera.getOrthoWindowHeight() / 2};
        low = {std::max(low.x, middle.x - half.x), std::max(low.y, middle.y - half.y)};
        high = {std::min(high.x, middle.x + half.x), std::min(high.y, middle.y + half.y)};
    }
    // With a softness of 5, a quad has to stay 4.99 inside the clip; with 0, it may reach out by
    // 0.01, which absorbs rounding.
    const Vector2 edge = clip.softness - Vector2(tolerance, tolerance);
    return low.x < clip.area.x + edge.x || low.y < clip.area.y + edge.y || high.x > clip.area.Right() - edge.x ||
           high.y > clip.area.Top() - edge.y;
}

void WidgetLayer::AddTo(Fingerprint& sum) const {
    // The number stands for all uploaded quads; the surfaces add texture changes, which don't
    // alter the list.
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
    // The layer hangs on the scene's root, so other cameras of the scene would find it too.
    // isVisible uses this flag to hide it from them.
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
    // All Draws share the vertices and differ in their index range.
    operation.vertexData = &layer.squares.vertices;
    operation.indexData = &indices;
}

const Ogre::LightList& WidgetLayer::Draw::getLights() const {
    static const Ogre::LightList none;
    return none;
}

}
