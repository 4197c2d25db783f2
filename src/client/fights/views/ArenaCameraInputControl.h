#pragma once

#include "base/engine/Component.h"
#include "base/ui/PointerListener.h"
#include "client/screens/gestures/Gesture.h"

namespace tolvex {

// Lies below all that is seen over the cage, so that buttons keep what is theirs. One finger turns the camera or moves it up
// and down, whichever it began with; two turn it and go closer, as the wheel does.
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

    CameraAction currentAction = CameraAction::None; // of the press that is under way
    TouchPitchGesture pinch;
};

}
