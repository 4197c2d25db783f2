#pragma once

#include "base/core/Enumeration.h"
#include "base/engine/Math.h"

#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

// Pitch: pinch or mouse wheel. Move: drag.
ENUMERATION(GestureType, std::int32_t, Pitch = 0, Move = 1);

// Recognises one touch or mouse gesture. Small movements add up until they count.
class IGesture {
public:
    virtual ~IGesture() = default;

    virtual tolvex::GestureType GestureType() const = 0;
    // Whether the gesture is in progress.
    virtual bool IsActive() const = 0;
    // The latest change. For a pinch, x is the change of the finger distance in wheel steps, and y the counterclockwise
    // rotation in degrees.
    const std::optional<Vector2>& CurrentValue() const { return currentValue; }
    // Reads the input of this frame.
    virtual void Proceed() = 0;
    virtual void Cancel() = 0;

protected:
    std::optional<Vector2> currentValue;
};

class MouseScrollGesture : public IGesture {
public:
    tolvex::GestureType GestureType() const override { return tolvex::GestureType::Pitch; }
    bool IsActive() const override { return currentValue.has_value(); }
    void Proceed() override;
    void Cancel() override { currentValue.reset(); }
};

// Tracks a moving position while it is held. Subclasses provide the position.
class FollowingGesture : public IGesture {
public:
    bool IsActive() const override { return last.has_value(); }
    void Cancel() override;

protected:
    explicit FollowingGesture(float sensitivity) : sensitivity(sensitivity) {}
    void Follow(Vector2 now);
    void Forget() { last.reset(); }

private:
    float sensitivity; // pixels
    std::optional<Vector2> last;
};

class MouseMoveGesture : public FollowingGesture {
public:
    MouseMoveGesture() : FollowingGesture(0.1F) {}
    tolvex::GestureType GestureType() const override { return tolvex::GestureType::Move; }
    void Proceed() override;
};

class TouchMoveGesture : public FollowingGesture {
public:
    TouchMoveGesture() : FollowingGesture(0.15F) {}
    tolvex::GestureType GestureType() const override { return tolvex::GestureType::Move; }
    void Proceed() override;
};

class TouchPitchGesture : public FollowingGesture {
public:
    TouchPitchGesture() : FollowingGesture(0.05F) {}
    tolvex::GestureType GestureType() const override { return tolvex::GestureType::Pitch; }
    void Proceed() override;

private:
    float turned = 0; // degrees counterclockwise, may exceed 360
};

}
