#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "base/engine/Input.h"

namespace tolvex::ui {

// The one place through which the game reads keys, mouse and touches. Simulated taps and drags look like real touches to
// everybody who reads here, the widgets included.
class VekInput {
public:
    // Makes what raises the back event; once, at the start of the game.
    static void Initialize();
    // The back key went up.
    static Event<>& OnBackPressed();

    static bool GetKey(Key key);
    static bool GetKeyDown(Key key);
    static bool GetKeyUp(Key key);
    static bool GetKey(std::string_view name);
    static bool GetKeyDown(std::string_view name);
    static bool GetKeyUp(std::string_view name);
    // "Mouse X", "Mouse Y" and "Mouse ScrollWheel" tell this frame's movement, "Horizontal" and "Vertical" the arrow keys
    // from -1 to 1. Nothing is smoothed.
    static float GetAxis(std::string_view name);
    // 0 is the left button. The first finger on the screen is the mouse, too.
    static bool GetMouseButton(int button);
    static bool GetMouseButtonDown(int button);
    static bool GetMouseButtonUp(int button);
    static Vector2 mousePosition();
    static Vector2 mouseScrollDelta();

    static std::vector<Touch> touches();
    static int touchCount();
    static std::optional<Touch> GetTouch(int index);
    static bool isTouched() { return touchCount() > 0; }

    // Takes effect at the end of the frame; of several calls the last one counts.
    static void SetMultiTouchEnabled(bool enabled);

    static bool isSimulating();
    // Places are pixels, times seconds. Those that come while another is on its way wait for it.
    static void SimulateTouch(Vector2 touchPosition, int touchID, float touchTime, float delay);
    static void SimulateDrag(Vector2 touchBeginPosition, Vector2 touchEndPosition, int touchID, float touchTime,
                             float delay);

    // Moves the simulated touch on; the input pass does it.
    static void Update();
};

class InputFrameHook : public Component {
public:
    void Frame() override;
    Routine SwitchMultiTouch(bool enabled);
};

}
