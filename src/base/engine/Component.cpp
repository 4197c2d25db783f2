/*
 * Drives a component through its life: creation when first visible, then showing and hiding, and
 * one end. UpdateShown compares the wanted state with the current one and makes the calls for a
 * change, so it can be called at any time. Routines and delayed calls are kept by the current
 * world, with this component as their owner.
 */
#include "base/engine/Component.h"

#include "base/core/Guarded.h"
#include "base/engine/World.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(Component) {
    FIELDS(enabled);
}

void Component::SetEnabled(bool value) {
    if (enabled == value || ended) return;
    enabled = value;
    UpdateShown();
}

void Component::Destroy() {
    if (!ended) object->Remove(*this);
}

void Component::UpdateShown() {
    const bool visible = object->ActiveInHierarchy();
    if (visible && !created && !ended) {
        // Set before the call, so that Created isn't called again if it leads back here or fails.
        created = true;
        // Disable a component that failed, instead of failing in each frame.
        if (!Guarded("the creation of a component", [this] { Created(); })) enabled = false;
        // Created may have destroyed the component.
        if (ended) return;
    }
    const bool nowShown = created && visible && enabled && !ended;
    if (shown == nowShown) return;
    // Stored before Shown or Hidden run, so a nested update compares with the new state.
    shown = nowShown;
    if (shown) {
        World::Current().Enlist(*this);
        Guarded("a component that comes into view", [this] { Shown(); });
    } else {
        World::Current().Dismiss(*this);
        Guarded("a component that leaves the view", [this] { Hidden(); });
    }
}

void Component::End() {
    if (ended) return;
    ended = true;
    // With `ended` set, this can only hide. Hidden therefore comes before Destroyed, and
    // references stay valid until EndLife.
    UpdateShown();
    World::Current().GetRoutines().StopAll(*this);
    if (created) Guarded("the end of a component", [this] { Destroyed(); });
    EndLife();
}

RoutineHandle Component::StartRoutine(Routine routine) {
    if (ended) return {};
    return World::Current().GetRoutines().Start(std::move(routine), this);
}

void Component::StopAllRoutines() {
    World::Current().GetRoutines().StopAll(*this);
}

void Component::CallLater(Delegate<> call, double seconds) {
    // An interval of 0 stands for a single call.
    CallRepeatedly(std::move(call), seconds, 0);
}

void Component::CallRepeatedly(Delegate<> call, double firstAfter, double every) {
    World& world = World::Current();
    world.delayedCalls.push_back(std::make_shared<World::DelayedCall>(
        World::DelayedCall{this, std::move(call), world.time.Now() + firstAfter, every, world.time.FrameNumber()}));
}

void Component::CancelCall(const Delegate<>& call) {
    // Only marks matching calls and leaves the list as it is; IsCallPending ignores the marked
    // ones.
    for (const auto& delayed : World::Current().delayedCalls)
        if (delayed->owner == this && delayed->call == call) delayed->cancelled = true;
}

bool Component::IsCallPending(const Delegate<>& call) const {
    return std::ranges::any_of(World::Current().delayedCalls, [&](const auto& delayed) {
        return !delayed->cancelled && delayed->owner == this && delayed->call == call;
    });
}

}
