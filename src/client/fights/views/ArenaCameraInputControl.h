#pragma once

#include "base/engine/Component.h"
#include "base/ui/PointerListener.h"
#include "client/screens/gestures/Gesture.h"

namespace tolvex {

// Lies below all other widgets over the cage, so buttons still receive their touches. One finger either turns the
// camera or moves it up and down, depending on how the drag began; two fingers turn and zoom, and so does the wheel.
class ArenaCameraInputControl : public Component, public ui::PointerListener {
public:
    void Created() override;
    void Frame() override;
    void OnPress(bool down) override;
    void OnDrag(Vector2 delta) override;
    bool OnScroll(Vector2 steps) override;

    DESCRIBED(ArenaCameraInputControl)

private:
    enum class CameraAction : std::uint8_t { None, Pitching, Rotating };
    std::ptrdiff_t Fingers() const;

    CameraAction currentAction = CameraAction::None; // of the current press
    TouchPitchGesture pinch;
};

}
