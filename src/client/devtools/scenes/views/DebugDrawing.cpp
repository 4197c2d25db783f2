/*
 * Builds lines and flat texts from ordinary scene objects, so that nothing has to be redrawn each
 * frame. Two components use these helpers once, in Started: one measures the way to a point, the
 * other outlines a box and its direction. Lines take positions local to their parent, while labels
 * take world positions, so a caller that has only one kind must convert it.
 */
#include "client/devtools/scenes/views/DebugDrawing.h"

#include "base/core/Format.h"
#include "base/engine/Renderer.h"
#include "base/ui/Label.h"

#include <cmath>

namespace tolvex {

DESCRIBE(DistanceTool, Component) {
    FIELDS(lineColor, endPoint);
}
DESCRIBE(VisualizeEmptySceneObject, Component) {
    FIELDS(cubesize, color, lineLength);
}

void DebugDrawing::DrawLine(SceneObject& parent, Vector3 from, Vector3 to, Color color) {
    SceneObject* const line = SceneObject::Make("Line", &parent);
    line->SetLocalPosition(from);
    const Vector3 way = to - from;
    // Looking needs an up vector that is not parallel to the line, so steep lines use the z axis
    // instead. A way of (0, 1, 0) counts as upright because 1 > 0, but (1, 1, 0) does not because
    // 1 > 1 fails.
    const bool isUpright = std::abs(way.y) > std::abs(way.x) + std::abs(way.z);
    line->SetLocalRotation(Quaternion::Looking(way, isUpright ? Vector3(0, 0, 1) : Vector3(0, 1, 0)));
    line->SetLocalScale({1, 1, way.Length()});
    auto* const drawn = line->AddComponent<MeshRenderer>();
    drawn->mesh = Asset<Mesh>("Meshes/Line");
    drawn->materials = {Material::Get("Materials/Glowing")};
    drawn->OwnMaterial().SetColor("_Color", color);
    drawn->castShadows = false;
}

SceneObject* DebugDrawing::GenerateLabel(Vector3 position, const std::string& text, SceneObject* parent) {
    // One unit of the text becomes 0.0154 m, so 100 units span 1.54 m.
    constexpr float metresForUnit = 0.7F * 0.022F;
    SceneObject* const object = SceneObject::Make(text + "Label", parent);
    object->SetLayer(Layer::WorldUi);
    object->SetPosition(position);
    object->SetRotation(Quaternion::FromEuler({90, 0, 0}));
    object->SetLocalScale(Vector3(1, 1, 1) * metresForUnit);
    auto* const label = object->AddComponent<ui::Label>();
    label->SetStyle(ui::TextStyle::Name);
    label->SetText(text);
    return object;
}

void DistanceTool::Started() {
    const Vector3 from = Object().Position();
    DebugDrawing::DrawLine(Object(), {}, Object().ToLocal(endPoint), lineColor);
    constexpr float beside = 0.6F;
    // From the origin to (10, 0, -10) the middle is (5, 0, -5); the text "14.1 m" goes to (5, 0,
    // -5.6), so that the line does not cross it.
    DebugDrawing::GenerateLabel((from + endPoint) * 0.5F + Vector3(0, 0, -beside),
                                Format("{0:0.0} m", (endPoint - from).Length()), &Object());
}

void VisualizeEmptySceneObject::Started() {
    constexpr float height = 1;
    // The second size is the depth along z, not a height.
    const float x = cubesize.x / 2, z = cubesize.y / 2;
    const Vector2 corners[] = {{-x, -z}, {x, -z}, {x, z}, {-x, z}};
    for (std::size_t i = 0; i < std::size(corners); ++i) {
        // The remainder closes the outline: corner 3 is joined to corner 0.
        const Vector2 at = corners[i], next = corners[(i + 1) % std::size(corners)];
        for (const float y : {0.F, height})
            DebugDrawing::DrawLine(Object(), {at.x, y, at.y}, {next.x, y, next.y}, color);
        DebugDrawing::DrawLine(Object(), {at.x, 0, at.y}, {at.x, height, at.y}, color);
    }
    // Starts in the centre and sticks out past the front edge: with a depth of 5 and a length of 1
    // it ends at z = 3.5.
    DebugDrawing::DrawLine(Object(), {}, {0, 0, z + lineLength}, color);
}

}
