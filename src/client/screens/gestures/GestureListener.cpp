/*
 * Picks one gesture per frame and passes its change to the listeners of the events. LateFrame
 * cancels all gestures while a popup or a dragged list takes the input, and otherwise lets each
 * read it. The first active one in the list is told, and lastGesture remembers whose end must be
 * reported.
 */
#include "client/screens/gestures/GestureListener.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/ui/Pointers.h"
#include "client/screens/PopupSystem.h"

#include <algorithm>

namespace tolvex {

namespace {

struct Listener {
    Ref<GestureListener> one;
};

// By a popup, or by a list that is dragged.
bool IsInputTaken() {
    return PopupSystem::Instance().IsShowingPopup() ||
           std::ranges::any_of(ui::Pointers::Get().All(),
                               [](const ui::Pointer& pointer) { return pointer.taker != nullptr; });
}

}

DESCRIBE(GestureListener, Component) {}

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
    // The order is the priority. Two fingers also move the first touch, so the pinch must stand
    // before the drag to win over it.
    gestures.push_back(std::make_unique<TouchMoveGesture>());
    gestures.push_back(std::make_unique<MouseScrollGesture>());
    gestures.push_back(std::make_unique<MouseMoveGesture>());
}

void GestureListener::LateFrame() {
    const bool isTaken = IsInputTaken();
    for (const auto& gesture : gestures)
        isTaken ? gesture->Cancel() : gesture->Proceed();
    const auto first = std::ranges::find_if(gestures, [](const auto& gesture) { return gesture->IsActive(); });
    if (first == gestures.end()) {
        // lastGesture stays set here, which is why the end event repeats in idle frames.
        if (lastGesture) TellEnd(*lastGesture);
        return;
    }
    IGesture* const active = first->get();
    // The end of the old gesture is told before the first value of the new one.
    if (lastGesture && lastGesture != active) TellEnd(*lastGesture);
    lastGesture = active;
    Tell(*active);
    // Cancelling drops the position that a losing drag follows. When the pinch is over, the drag
    // starts from the finger's new place and doesn't report the way made meanwhile as one jump.
    for (const auto& gesture : gestures)
        if (gesture.get() != active && gesture->IsActive()) gesture->Cancel();
}

void GestureListener::Tell(const IGesture& gesture) {
    // A drag is active from its first position on, but has no change to tell until the next one.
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
