/*
 * Turns presses, drags and arrow keys into a value between 0 and 1, which the progress bar part
 * holds. A press and each drag movement end in FollowPointer, which projects the pointer onto the
 * line from the place of value 0 to that of value 1, while keys add a fixed step. Presses, keys
 * and requests to drag are refused while interactable is off.
 */
#include "base/ui/Slider.h"

#include "base/ui/Pointers.h"
#include "base/ui/TouchArea.h"
#include "base/ui/UICamera.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

DESCRIBE(Slider, ProgressBar) {
    FIELDS(interactable);
    d.Field("dragFinished", &Slider::onDragFinished);
}

void Slider::SetChoice(int count, int choice) {
    numberOfSteps = count;
    // The max avoids a division by zero for a single option. Choice 3 of 5 becomes 2 / 4 = 0.5,
    // and Choice() turns it back with 1 + 0.5 * 4.
    SetValue(static_cast<float>(choice - 1) / static_cast<float>(std::max(count - 1, 1)));
}

int Slider::Choice() const {
    return 1 + static_cast<int>(std::lround(Value() * static_cast<float>(numberOfSteps - 1)));
}

void Slider::Created() {
    ProgressBar::Created();
    Object().GetOrAddComponent<TouchArea>();
}

void Slider::OnPress(bool down) {
    if (!interactable) return;
    onThumbPress.RaiseEach(down);
    if (down) FollowPointer();
}

bool Slider::WantsDrag(Vector2 moved) const {
    return interactable &&
           (IsVertical() ? std::abs(moved.y) >= std::abs(moved.x) : std::abs(moved.x) >= std::abs(moved.y));
}

void Slider::OnDragMoved(Vector2) {
    FollowPointer();
}

void Slider::OnDragLeft() {
    onDragFinished.RaiseEach();
}

void Slider::FollowPointer() {
    const Pointer* pointer = Pointers::Get().CurrentTouch();
    if (!pointer || !pointer->camera) return;
    const auto place = pointer->camera->ToLocal(pointer->position, Object());
    if (!place) return;
    const Vector2 from = PlaceOfValue(0);
    const Vector2 way = PlaceOfValue(1) - from;
    const float length = way.x * way.x + way.y * way.y;
    // The squared length is the divisor of the projection below, so a bar without length must stop
    // here.
    if (length <= 0) return;
    const Vector2 at = *place - from;
    SetValue(std::clamp((at.x * way.x + at.y * way.y) / length, 0.F, 1.F));
}

bool Slider::OnKey(Key key) {
    const bool less = key == (IsVertical() ? Key::Down : Key::Left);
    const bool more = key == (IsVertical() ? Key::Up : Key::Right);
    if (!interactable || (!less && !more)) return false;
    const float step = numberOfSteps > 1 ? 1 / static_cast<float>(numberOfSteps - 1) : 0.1F;
    // An inverted bar swaps the signs. With 5 steps, one key press moves the value by 0.25.
    SetValue(std::clamp(Value() + (more != IsInverted() ? step : -step), 0.F, 1.F));
    return true;
}

}
