#pragma once

#include "base/ui/Sprite.h"

namespace tolvex::ui {

// AsRead fills in the reading direction of the player's language, AgainstRead in the opposite one. The others are for
// bars with a fixed side, such as the red and the blue corner.
ENUMERATION(BarDirection, std::int32_t, LeftToRight = 0, RightToLeft = 1, BottomToTop = 2, TopToBottom = 3, AsRead = 4,
            AgainstRead = 5);

// Shows a value from 0 to 1 by filling its foreground and moving its thumb. Values out of range are kept, but drawn at
// the nearest end.
class ProgressBar : public Component {
public:
    Ref<Widget> foreground;
    Ref<Widget> background;
    Ref<SceneObject> thumb;
    BarDirection direction = BarDirection::AsRead;

    float Value() const;
    void SetValue(float value);
    void SetValueSilently(float value); // without onChange
    // 0 or 1: no steps.
    int numberOfSteps = 0;
    // Also raised for changes from code, and once at the start.
    Event<> onChange;

    // Draws the bar again after a change of its parts.
    virtual void ForceUpdate();
    // The position of a value, in the bar's coordinates.
    Vector2 PlaceOfValue(float value) const;

    void Created() override;
    void Started() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(ProgressBar)

protected:
    virtual void PlaceThumb(Vector2 place);
    void Fill(Sprite& sprite, float upTo) const;
    // The widget that the bar fills.
    const Area* Track() const;
    bool IsVertical() const { return direction == BarDirection::BottomToTop || direction == BarDirection::TopToBottom; }
    bool IsInverted() const;

    float value = 0;

private:
    void Set(float wanted, bool notify);
    void FollowTrack();

    Vector2 drawnSize;
    bool drawnInverted = false;
};

}
