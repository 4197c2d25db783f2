#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "base/engine/Input.h"

namespace tolvex::ui {

// The game's only access to keys, mouse and touches. Simulated taps and drags look like real touches to all callers,
// including widgets.
class VekInput {
public:
    // Creates the source of the back event; call it once at the start.
    static void Initialize();
    // Raised when the back key is released.
    static Event<>& OnBackPressed();

    static bool GetKey(Key key);
    static bool GetKeyDown(Key key);
    static bool GetKeyUp(Key key);
    static bool GetKey(std::string_view name);
    static bool GetKeyDown(std::string_view name);
    static bool GetKeyUp(std::string_view name);
    // "Mouse X", "Mouse Y" and "Mouse ScrollWheel" return this frame's movement, "Horizontal" and "Vertical" the arrow
    // keys from -1 to 1. Values aren't smoothed.
    static float GetAxis(std::string_view name);
    // 0 is the left button. The first finger also counts as the mouse.
    static bool GetMouseButton(int button);
    static bool GetMouseButtonDown(int button);
    static bool GetMouseButtonUp(int button);
    static Vector2 mousePosition();
    static Vector2 mouseScrollDelta();

    static std::vector<Touch> touches();
    static int touchCount();
    static std::optional<Touch> GetTouch(int index);
    static bool isTouched() { return touchCount() > 0; }

    // Takes effect at the end of the frame; the last call counts.
    static void SetMultiTouchEnabled(bool enabled);

    static bool isSimulating();
    // Positions are in pixels, times in seconds. Touches wait until earlier ones are finished.
    static void SimulateTouch(Vector2 touchPosition, int touchID, float touchTime, float delay);
    static void SimulateDrag(Vector2 touchBeginPosition, Vector2 touchEndPosition, int touchID, float touchTime,
                             float delay);

    // Updates the simulated touch; called by the input pass.
    static void Update();
};

class InputFrameHook : public Component {
public:
    void Frame() override;
    Routine SwitchMultiTouch(bool enabled);
};

}
