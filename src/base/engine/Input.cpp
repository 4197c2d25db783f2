/*
 * Gathers mouse, key and touch events between frames and turns them into the fixed state that one
 * frame sees. Events go into `next`, except mouse events, which wait in mouseSteps. BeginFrame
 * replays mouse steps into `next`, moves `now` to `before` and copies `next` to `now`. It then
 * strips `next` of what lasts a single frame and puts back the touch steps this frame can't show.
 */
#include "base/engine/Input.h"

#include <algorithm>
#include <iterator>

namespace tolvex {

namespace {

bool HasEnded(const Touch& touch) {
    return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
}

Touch Resting(const Touch& touch) {
    return {touch.id, TouchPhase::Stationary, touch.position, {}, touch.tapCount};
}

}

void Input::MoveMouse(Vector2 position) {
    if (position == LatestMousePosition()) return;
    // Successive moves merge into one step. A step with a button stays as it is, because the
    // button must act at its own place.
    if (mouseSteps.empty() || mouseSteps.back().button) mouseSteps.emplace_back();
    mouseSteps.back().place = position;
}

void Input::TakeMouseSteps() {
    bool hasActed = false;
    for (; !mouseSteps.empty(); mouseSteps.pop_front()) {
        const MouseStep& step = mouseSteps.front();
        const bool isRelease = step.button && !step.isPress;
        // Once a button has changed, only releases at the same place still fit into this frame.
        // Press, release, press at one place shows a click now and the second press in the next
        // frame.
        if (hasActed && !(isRelease && step.place == next.mouse)) return;
        next.mouse = step.place;
        if (!step.button) continue;
        Button& button = next.buttons[Index(*step.button)];
        hasActed = hasActed || button.down != step.isPress;
        step.isPress ? Press(button) : Release(button);
    }
}

Touch* Input::FindTouch(std::int64_t id) {
    // A finger can have several entries, of which the last is its current state. Once that has
    // ended, the id counts as unknown.
    const auto latest = std::ranges::find(next.touches.rbegin(), next.touches.rend(), id, &Touch::id);
    return latest == next.touches.rend() || HasEnded(*latest) ? nullptr : &*latest;
}

void Input::BeginTouch(std::int64_t id, Vector2 position, int tapCount) {
    EndTouch(id, true);
    next.touches.push_back({id, TouchPhase::Began, position, {}, tapCount});
}

void Input::MoveTouch(std::int64_t id, Vector2 position) {
    Touch* touch = FindTouch(id);
    if (!touch) return;
    // The beginning stays visible at its own position, and the movement gets a second entry. The
    // old pointer may dangle after the vector grows, hence the new one.
    if (touch->phase == TouchPhase::Began) touch = &next.touches.emplace_back(Resting(*touch));
    touch->delta += position - touch->position;
    touch->position = position;
    touch->phase = TouchPhase::Moved;
}

void Input::EndTouch(std::int64_t id, bool cancelled) {
    Touch* touch = FindTouch(id);
    if (!touch) return;
    if (touch->phase == TouchPhase::Began) touch = &next.touches.emplace_back(Resting(*touch));
    touch->phase = cancelled ? TouchPhase::Canceled : TouchPhase::Ended;
}

void Input::Press(Key key) {
    const bool acts = key == Key::Enter || key == Key::Space || key == Key::Escape;
    if (acts && next.keys[Index(key)].down) return;
    Press(next.keys[Index(key)]);
    next.strokes.push_back({key, true});
}

void Input::Release(Key key) {
    Release(next.keys[Index(key)]);
    next.strokes.push_back({key, false});
}

void Input::ForEachKeystroke(const std::function<void(Key key, const std::string& typed)>& handle) {
    // Rewinds the keys to the end of the previous frame, replays the strokes one by one and
    // finally restores the current state.
    const auto atTheEnd = now.keys;
    for (std::size_t i = 0; i < now.keys.size(); ++i)
        now.keys[i].down = before.keys[i].down;
    for (const Stroke& stroke : std::vector(now.strokes)) {
        now.keys[Index(stroke.key)].down = stroke.down;
        // Typed text has no key. Releases only update the state.
        if (stroke.down || stroke.key == Key::None) handle(stroke.key, stroke.typed);
    }
    now.keys = atTheEnd;
}

void Input::ReleaseAll() {
    // Releases are queued for all buttons, since a press still waiting in mouseSteps doesn't show
    // in next.buttons.
    for (std::size_t button = 0; button < next.buttons.size(); ++button)
        Release(static_cast<MouseButton>(button));
    for (std::size_t key = 0; key < next.keys.size(); ++key)
        if (next.keys[key].down) Release(static_cast<Key>(key));
    // EndTouch can add entries to next.touches, so the ids are collected first. A repeated id does
    // nothing the second time.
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
    (mouseSteps.empty() ? next : now).wheel = {}; // it turns what is under the mouse at the end of its steps
    next.strokes.clear();
    for (Button& button : next.buttons)
        button.pressed = button.released = false;
    for (Button& key : next.keys)
        key.pressed = key.released = false;

    // A frame shows only one step of each finger. The finger's later steps follow in the next frames.
    const auto isIn = [](const std::vector<Touch>& touches, const Touch& touch) {
        return std::ranges::count(touches, touch.id, &Touch::id) > 0;
    };
    std::vector<Touch> shown;
    std::vector<Touch> later;
    // A tap that began and ended since the last frame shows Began now; Ended waits for the next
    // frame.
    for (const Touch& touch : now.touches)
        (isIn(shown, touch) ? later : shown).push_back(touch);
    // The fingers keep their order.
    next.touches.clear();
    for (const Touch& touch : shown) {
        // A finger with nothing waiting rests until it is reported again; an ended one disappears.
        if (!isIn(later, touch) && !HasEnded(touch)) next.touches.push_back(Resting(touch));
        std::ranges::copy_if(later, std::back_inserter(next.touches),
                             [&](const Touch& one) { return one.id == touch.id; });
    }
    now.touches = std::move(shown);
}

}
