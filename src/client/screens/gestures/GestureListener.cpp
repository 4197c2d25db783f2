#include "client/screens/gestures/GestureListener.h"

#include "base/core/Log.h"
#include "base/core/Process.h"

#include <algorithm>

namespace tolvex {

namespace {

struct Listener {
    Ref<GestureListener> one;
};

}

DESCRIBE(GestureListener) {
    d.Base<Component>();
}

GestureListener* GestureListener::Instance() {
    return Process::Get<Listener>().one.Get();
}

void GestureListener::Created() {
    if (Instance()) {
        Log::e("There's another instance of GestureListener destroying current one");
        Object().Destroy();
        return;
    }
    Process::Get<Listener>().one = this;
    // Some devices have both a mouse and a touch screen.
    gestures.push_back(std::make_unique<TouchPitchGesture>());
    gestures.push_back(std::make_unique<TouchMoveGesture>());
    gestures.push_back(std::make_unique<MouseScrollGesture>());
    gestures.push_back(std::make_unique<MouseMoveGesture>());
}

void GestureListener::LateFrame() {
    for (const auto& gesture : gestures)
        gesture->Proceed();
    const auto first = std::ranges::find_if(gestures, [](const auto& gesture) { return gesture->IsActive(); });
    if (first == gestures.end()) {
        if (lastGesture) TellEnd(*lastGesture);
        return;
    }
    IGesture* const active = first->get();
    if (lastGesture && lastGesture != active) TellEnd(*lastGesture);
    lastGesture = active;
    Tell(*active);
    for (const auto& gesture : gestures)
        if (gesture.get() != active && gesture->IsActive()) gesture->Cancel();
}

void GestureListener::Tell(const IGesture& gesture) {
    if (!gesture.CurrentValue()) return;
    if (gesture.GestureType() == GestureType::Move)
        OnMoveGesture.RaiseEach(*gesture.CurrentValue());
    else
        OnPitchGesture.RaiseEach(gesture.CurrentValue()->x);
}

void GestureListener::TellEnd(const IGesture& gesture) {
    if (gesture.GestureType() == GestureType::Pitch)
        OnPitchGestureEnded.RaiseEach();
    else
        OnMoveGestureEnded.RaiseEach();
}

}
