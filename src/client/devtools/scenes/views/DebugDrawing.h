#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

// Lines and words in a scene, for those who make its things.
namespace DebugDrawing {

void DrawLine(SceneObject& parent, Vector3 from, Vector3 to, Color color);
// Lies flat, to be read from above. Without a parent it stays.
SceneObject* GenerateLabel(Vector3 position, const std::string& text, SceneObject* parent = nullptr);

}

// A line to a point of the world, and how long it is.
class DistanceTool : public Component {
public:
    Color lineColor{1, 0.92156863F, 0.015686275F, 1};
    Vector3 endPoint{10, 0, -10};

    void Started() override;

    DESCRIBED(DistanceTool)
};

// The room that something takes, a metre high, and where it faces.
class VisualizeEmptySceneObject : public Component {
public:
    Vector2 cubesize{5, 5};
    Color color;
    float lineLength = 1;

    void Started() override;

    DESCRIBED(VisualizeEmptySceneObject)
};

}
