#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

// Draws lines and texts in developer scenes.
namespace DebugDrawing {

void DrawLine(SceneObject& parent, Vector3 from, Vector3 to, Color color);
// The label lies flat, readable from above. Without a parent it is never removed.
SceneObject* GenerateLabel(Vector3 position, const std::string& text, SceneObject* parent = nullptr);

}

// Draws a line to a point in the world and shows its length.
class DistanceTool : public Component {
public:
    Color lineColor{1, 0.92156863F, 0.015686275F, 1};
    Vector3 endPoint{10, 0, -10};

    void Started() override;

    DESCRIBED(DistanceTool)
};

// Shows the space that an object needs, one metre high, and its direction.
class VisualizeEmptySceneObject : public Component {
public:
    Vector2 cubesize{5, 5};
    Color color;
    float lineLength = 1;

    void Started() override;

    DESCRIBED(VisualizeEmptySceneObject)
};

}
