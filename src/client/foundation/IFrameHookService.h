#pragma once

#include "base/core/Event.h"
#include "base/engine/Routine.h"

#include <optional>

namespace tolvex {

// What the engine gives its components, for plain objects: frames, application events, routines and delays.
// An error of one subscriber is logged and stops neither the others nor the frames that follow.
//   Service::Get<IFrameHookService>().onUpdate += {this, &Bank::Update};
class IFrameHookService : public Trackable {
public:
    Event<> onFixedUpdate;
    Event<> onUpdate;
    Event<> onLateUpdate;
    Event<> onApplicationFocusGained;
    Event<> onApplicationFocusLost;
    Event<> onApplicationPaused;
    Event<> onApplicationResumed;
    Event<> onApplicationQuit;

    virtual RoutineHandle StartRoutine(Routine routine) = 0;
    virtual void StopRoutine(RoutineHandle routine) = 0;
    virtual void StopAllRoutines() = 0;

    // After so many seconds of game time; at once when there is nothing to wait for.
    virtual void DelayInvoke(float seconds, Delegate<> action) = 0;
    // In the next frame, never within this call.
    virtual void DelayInvokeOneFrame(Delegate<> action) = 0;
    // Calls `onFinish` once: when the condition holds or when the time is over, whichever comes first.
    virtual void WaitUntil(Question<bool> waitingCondition, Delegate<> onFinish,
                           std::optional<float> timeoutSecond = {}) = 0;
};

}
