#pragma once

#include "base/core/Enumeration.h"
#include "base/engine/Math.h"

#include <array>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(Key, std::int32_t, None = 0, Escape, Enter, Tab, Backspace, Delete, Space, Left, Right, Up, Down, Home, End,
            PageUp, PageDown, Shift, Control, Alt, Command, Menu, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, A,
            B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Digit0, Digit1, Digit2, Digit3,
            Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Minus, Plus, Count);

ENUMERATION(MouseButton, std::int32_t, Left = 0, Right = 1, Middle = 2, Count = 3);

ENUMERATION(TouchPhase, std::int32_t, Began = 0, Moved = 1, Stationary = 2, Ended = 3, Canceled = 4);

// Positions are window pixels from the lower left corner.
struct Touch {
    std::int64_t id = 0;
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;
    Vector2 delta;
    int tapCount = 1;
};

// The state of mouse, touch and keyboard in this frame. Written by the window or by tests. New input takes effect in
// the next frame; a press and release between two frames are both visible. A mouse button or a finger acts where it was
// at that moment: what it did afterwards, before the frame began, takes effect one frame later.
class Input {
public:
    Vector2 MousePosition() const { return now.mouse; }
    Vector2 MouseDelta() const { return now.mouse - before.mouse; }
    Vector2 Wheel() const { return now.wheel; }
    bool IsDown(MouseButton button) const { return now.buttons[Index(button)].down; }
    bool WasPressed(MouseButton button) const { return now.buttons[Index(button)].pressed; }
    bool WasReleased(MouseButton button) const { return now.buttons[Index(button)].released; }
    bool IsDown(Key key) const { return now.keys[Index(key)].down; }
    // Also true for repeats of a held key. Enter, Space and Escape don't repeat: a held key would press what opens next.
    bool WasPressed(Key key) const { return now.keys[Index(key)].pressed; }
    bool WasReleased(Key key) const { return now.keys[Index(key)].released; }
    // Calls the handler for each key press, repeat and typed text since the last frame, in order. During each call,
    // IsDown returns the keys held at that moment.
    void ForEachKeystroke(const std::function<void(Key key, const std::string& typed)>& handle);
    const std::vector<Touch>& Touches() const { return now.touches; }

    void MoveMouse(Vector2 position);
    void Press(MouseButton button) { mouseSteps.push_back({LatestMousePosition(), button, true}); }
    void Release(MouseButton button) { mouseSteps.push_back({LatestMousePosition(), button, false}); }
    void TurnWheel(Vector2 steps) { next.wheel = next.wheel + steps; }
    void Press(Key key);
    void Release(Key key);
    void Type(const std::string& text) { next.strokes.push_back({.typed = text}); }
    void BeginTouch(std::int64_t id, Vector2 position, int tapCount = 1);
    void MoveTouch(std::int64_t id, Vector2 position);
    void EndTouch(std::int64_t id, bool cancelled = false);
    // Releases everything that is held, for example when the window loses the focus.
    void ReleaseAll();

    // Applies the reported input to the new frame.
    void BeginFrame();

private:
    struct Button {
        bool down = false;
        bool pressed = false;
        bool released = false;
    };
    struct Stroke {
        Key key = Key::None;
        bool down = false;
        std::string typed{};
    };
    struct MouseStep {
        Vector2 place;
        std::optional<MouseButton> button{}; // without one, the mouse has only moved
        bool isPress = false;
    };
    struct State {
        Vector2 mouse;
        Vector2 wheel;
        std::array<Button, static_cast<std::size_t>(MouseButton::Count)> buttons;
        std::array<Button, static_cast<std::size_t>(Key::Count)> keys;
        std::vector<Stroke> strokes;
        std::vector<Touch> touches;
    };

    template<class E>
    static std::size_t Index(E value) {
        return static_cast<std::size_t>(value);
    }
    static void Press(Button& button) { button.down = button.pressed = true; }
    static void Release(Button& button) {
        button.released = button.released || button.down;
        button.down = false;
    }
    Vector2 LatestMousePosition() const { return mouseSteps.empty() ? next.mouse : mouseSteps.back().place; }
    void TakeMouseSteps();
    Touch* FindTouch(std::int64_t id);

    std::deque<MouseStep> mouseSteps; // that haven't taken effect yet
    State before;
    State now;
    State next;
};

}
