#pragma once

#include "base/core/Enumeration.h"
#include "base/engine/Math.h"

#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

// Two fingers or the wheel, and a drag.
ENUMERATION(GestureType, std::int32_t, Pitch = 0, Move = 1);

// Recognises one thing that fingers or the mouse do. Small moves add up until they count.
class IGesture {
public:
    virtual ~IGesture() = default;

    virtual tolvex::GestureType GestureType() const = 0;
    // Under way.
    virtual bool IsActive() const = 0;
    // The latest change. Of a pinch, x is how much further the fingers are apart, in steps of the wheel, and y by how many
    // degrees they have turned to the left.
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

// Follows something that moves while it is held; the source says where it is.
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
    float turned = 0; // degrees to the left, any number of times round
};

}
