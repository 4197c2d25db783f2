/*
 * Builds a small interface tree and operates it with a simulated mouse. The constructor reads the
 * resource index, sets the screen size and creates the root with the camera below it; tests add
 * their components under that root. The mouse methods change the Input of the current Process and
 * then step the world by one frame, so the interface has had a frame to react when they return.
 */
#pragma once

#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/Component.h"
#include "base/engine/Input.h"
#include "base/engine/Resources.h"
#include "base/engine/World.h"
#include "base/ui/Canvas.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "base/ui/UIRoot.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

namespace tolvex::ui {

// A user interface without a window: one root, one camera and 1920 x 1080 pixels, so that one unit is one pixel.
struct UiTest : testing::Test {
    World world;
    SceneObject* root = nullptr;
    UICamera* camera = nullptr;

    UiTest() {
        Resources::Get().ReadIndex(InBuild("share/resources.index"));
        Application::Get().SetScreen({1920, 1080});
        root = SceneObject::Make("UI Root");
        root->SetLayer(Layer::SafeAreaUI);
        root->AddComponent<UIRoot>();
        camera = SceneObject::Make("camera", root)->AddComponent<UICamera>();
        camera->layers = Layer::SafeAreaUI;
    }

    template<class T>
    T* Add(const std::string& name, SceneObject* parent = nullptr) {
        return SceneObject::Make(name, parent ? parent : root)->AddComponent<T>();
    }

    Input& Devices() { return Process::Get<Input>(); }
    // Converts a position relative to the center, as in the root's units, to window pixels.
    static Vector2 At(Vector2 place) { return place + Vector2{960, 540}; }
    void MoveMouse(Vector2 place) {
        Devices().MoveMouse(At(place));
        world.Step(1.0 / 60);
    }
    // Moves in a frame of its own first, so that the pointer is already at the place when the
    // button goes down.
    void Press(Vector2 place) {
        MoveMouse(place);
        Devices().Press(MouseButton::Left);
        world.Step(1.0 / 60);
    }
    void Release() {
        Devices().Release(MouseButton::Left);
        world.Step(1.0 / 60);
    }
    void Click(Vector2 place) {
        Press(place);
        Release();
    }
    // The button is still down afterwards, so a test ends the drag with Release. From x = 0 to 100
    // in 10 steps, the mouse stops at 10, 20 and so on up to 100.
    void Drag(Vector2 from, Vector2 to, int steps = 10) {
        Press(from);
        for (int i = 1; i <= steps; ++i)
            MoveMouse(Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps)));
    }
};

}
