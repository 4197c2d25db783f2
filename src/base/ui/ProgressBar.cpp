/*
 * Turns a stored number into a filled sprite and a thumb position. Both setters go through Set,
 * which redraws and notifies only when the stepped value differs. ForceUpdate remembers the track
 * size and direction it drew with, and FollowTrack compares them after the canvas has arranged its
 * objects, so that a resized track or another reading direction leads to a new drawing.
 */
#include "base/ui/ProgressBar.h"

#include "base/core/Culture.h"
#include "base/ui/Canvas.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

DESCRIBE(ProgressBar, Component) {
    OPTIONAL_FIELDS(foreground, background, thumb);
    FIELDS(direction, value, numberOfSteps);
    d.Field("change", &ProgressBar::onChange);
}

void ProgressBar::Created() {
    ForceUpdate();
}

void ProgressBar::Started() {
    onChange.RaiseEach();
}

void ProgressBar::Shown() {
    Canvas::Get().OnArranged += {this, &ProgressBar::FollowTrack};
}

void ProgressBar::Hidden() {
    Canvas::Get().OnArranged -= {this, &ProgressBar::FollowTrack};
}

void ProgressBar::FollowTrack() {
    const Area* track = Track();
    if (track && (track->Size() != drawnSize || IsInverted() != drawnInverted)) ForceUpdate();
}

const Area* ProgressBar::Track() const {
    if (background) return background.Get();
    return foreground ? foreground.Get() : GetComponent<Area>();
}

// Rounds on reading, so `value` keeps the exact number. With 5 steps there are 4 intervals: 0.6 *
// 4 = 2.4 rounds to 2, which gives 0.5.
float ProgressBar::Value() const {
    if (numberOfSteps <= 1) return value;
    const auto steps = static_cast<float>(numberOfSteps - 1);
    return std::round(value * steps) / steps;
}

void ProgressBar::SetValue(float wanted) {
    Set(wanted, true);
}

void ProgressBar::SetValueSilently(float wanted) {
    Set(wanted, false);
}

// Compares stepped values: with 5 steps, a change from 0.5 to 0.6 is stored but neither drawn nor
// notified. Drawing comes first, so that handlers find the bar up to date.
void ProgressBar::Set(float wanted, bool notify) {
    const float before = Value();
    value = wanted;
    if (Value() == before) return;
    ForceUpdate();
    if (notify) onChange.RaiseEach();
}

bool ProgressBar::IsInverted() const {
    if (direction == BarDirection::AsRead) return Culture::Current().IsRightToLeft();
    if (direction == BarDirection::AgainstRead) return !Culture::Current().IsRightToLeft();
    return direction == BarDirection::RightToLeft || direction == BarDirection::TopToBottom;
}

// Goes through world coordinates, since the track can be on another object. On a horizontal track
// that starts at -100 and is 200 wide, 0.25 lies at -50, or at 50 if inverted.
Vector2 ProgressBar::PlaceOfValue(float at) const {
    const Area* track = Track();
    if (!track) return {};
    const Rect rect = track->LocalRect();
    const float part = IsInverted() ? 1 - at : at;
    const Vector2 place = IsVertical() ? Vector2{rect.Center().x, rect.y + rect.height * part}
                                       : Vector2{rect.x + rect.width * part, rect.Center().y};
    return Object().ToLocal(track->Object().ToWorld(Vector3(place))).XY();
}

void ProgressBar::ForceUpdate() {
    if (const Area* track = Track()) drawnSize = track->Size();
    drawnInverted = IsInverted();
    if (auto* sprite = dynamic_cast<Sprite*>(foreground.Get())) Fill(*sprite, Value());
    if (thumb) PlaceThumb(PlaceOfValue(std::clamp(Value(), 0.F, 1.F)));
}

void ProgressBar::Fill(Sprite& sprite, float upTo) const {
    sprite.SetType(SpriteType::Filled);
    sprite.SetFillDirection(IsVertical() ? FillDirection::Vertical : FillDirection::Horizontal, IsInverted());
    sprite.SetFillAmount(std::clamp(upTo, 0.F, 1.F));
}

// Needs a thumb, which ForceUpdate checks. The thumb keeps its own z, so its depth doesn't change.
void ProgressBar::PlaceThumb(Vector2 place) {
    const Vector3 world = Object().ToWorld(Vector3(place));
    thumb->SetPosition({world.x, world.y, thumb->Position().z});
}

}
