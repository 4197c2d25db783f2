#include "base/engine/Input.h"

#include <algorithm>

namespace tolvex {

void Input::MoveMouse(Vector2 position) {
    if (position == LatestMousePosition()) return;
    if (mouseSteps.empty() || mouseSteps.back().button) mouseSteps.emplace_back();
    mouseSteps.back().place = position;
}

void Input::TakeMouseSteps() {
    bool hasActed = false;
    for (; !mouseSteps.empty(); mouseSteps.pop_front()) {
        const MouseStep& step = mouseSteps.front();
        const bool isRelease = step.button && !step.isPress;
        if (hasActed && !(isRelease && step.place == next.mouse)) return;
        next.mouse = step.place;
        if (!step.button) continue;
        Button& button = next.buttons[Index(*step.button)];
        hasActed = hasActed || button.down != step.isPress;
        step.isPress ? Press(button) : Release(button);
    }
}

Touch* Input::FindTouch(std::int64_t id) {
    for (Touch& touch : next.touches)
        if (touch.id == id && touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) return &touch;
    return nullptr;
}

void Input::BeginTouch(std::int64_t id, Vector2 position, int tapCount) {
    EndTouch(id, true);
    next.touches.push_back({id, TouchPhase::Began, position, {}, tapCount});
}

void Input::MoveTouch(std::int64_t id, Vector2 position) {
    Touch* touch = FindTouch(id);
    if (!touch) return;
    touch->delta += position - touch->position;
    touch->position = position;
    if (touch->phase == TouchPhase::Stationary) touch->phase = TouchPhase::Moved;
}

void Input::EndTouch(std::int64_t id, bool cancelled) {
    Touch* touch = FindTouch(id);
    if (!touch) return;
    const TouchPhase end = cancelled ? TouchPhase::Canceled : TouchPhase::Ended;
    // A new touch is first reported as begun; its end follows in the next frame.
    if (touch->phase == TouchPhase::Began)
        next.touches.push_back({id, end, touch->position, {}, touch->tapCount});
    else
        touch->phase = end;
}

void Input::Press(Key key) {
    Press(next.keys[Index(key)]);
    next.strokes.push_back({key, true});
}

void Input::Release(Key key) {
    Release(next.keys[Index(key)]);
    next.strokes.push_back({key, false});
}

void Input::ForEachKeystroke(const std::function<void(Key key, const std::string& typed)>& handle) {
    const auto atTheEnd = now.keys;
    for (std::size_t i = 0; i < now.keys.size(); ++i)
        now.keys[i].down = before.keys[i].down;
    for (const Stroke& stroke : std::vector(now.strokes)) {
        now.keys[Index(stroke.key)].down = stroke.down;
        if (stroke.down || stroke.key == Key::None) handle(stroke.key, stroke.typed);
    }
    now.keys = atTheEnd;
}

void Input::ReleaseAll() {
    for (std::size_t button = 0; button < next.buttons.size(); ++button)
        Release(static_cast<MouseButton>(button));
    for (std::size_t key = 0; key < next.keys.size(); ++key)
        if (next.keys[key].down) Release(static_cast<Key>(key));
    std::vector<std::int64_t> ids;
    for (const Touch& touch : next.touches)
        ids.push_back(touch.id);
    for (std::int64_t id : ids)
        EndTouch(id, true);
}

void Input::BeginFrame() {
    TakeMouseSteps();
    before = std::move(now);
    now = next;
    next.wheel = {};
    next.strokes.clear();
    for (Button& button : next.buttons)
        button.pressed = button.released = false;
    for (Button& key : next.keys)
        key.pressed = key.released = false;

    // If a touch began and ended since the last frame, report its end in the next frame.
    const auto ends = [](const Touch& touch) {
        return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
    };
    const auto beginsNow = [this](const Touch& end) {
        return std::ranges::any_of(
            now.touches, [&](const Touch& touch) { return touch.id == end.id && touch.phase == TouchPhase::Began; });
    };
    std::vector<Touch> shown;
    std::vector<Touch> later;
    for (const Touch& touch : now.touches) {
        if (ends(touch) && beginsNow(touch)) {
            later.push_back(touch);
            continue;
        }
        shown.push_back(touch);
        if (ends(touch)) continue;
        const bool endsNext =
            std::ranges::any_of(now.touches, [&](const Touch& end) { return end.id == touch.id && ends(end); });
        if (!endsNext) later.push_back({touch.id, TouchPhase::Stationary, touch.position, {}, touch.tapCount});
    }
    now.touches = std::move(shown);
    next.touches = std::move(later);
}

}
