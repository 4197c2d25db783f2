#pragma once

#include "base/core/Event.h"
#include "base/engine/Routine.h"

#include <optional>

namespace tolvex {

// The engine's callbacks for plain objects: frames, application events, coroutines and delays. A subscriber's error is
// logged and stops neither the others nor later frames.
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

    // After this many seconds of game time; at once when there is nothing to wait for.
    virtual void DelayInvoke(float seconds, Delegate<> action) = 0;
    // In the next frame, never during this call.
    virtual void DelayInvokeOneFrame(Delegate<> action) = 0;
    // Calls `onFinish` once: when the condition is true or at the timeout.
    virtual void WaitUntil(Question<bool> waitingCondition, Delegate<> onFinish,
                           std::optional<float> timeoutSecond = {}) = 0;
};

}
