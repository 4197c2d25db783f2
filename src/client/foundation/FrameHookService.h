/*
 * Splits the frame service in two: a component that the engine calls, and a service that the rest
 * of the game uses. Each refers to the other, and both check that reference before they use it.
 */
#pragma once

#include "base/engine/Component.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"

namespace tolvex {

// Forwards the engine's callbacks to the service.
class FrameHookComponent : public Component {
public:
    Ref<IFrameHookService> service;

    void Created() override;
    void FixedStep() override;
    void Frame() override;
    void LateFrame() override;
    DESCRIBED(FrameHookComponent)

private:
    void HandleFocus(bool gained);
    void HandlePause(bool paused);
    void HandleQuit();
};

// StopAllRoutines() acts on the one shared component, where the routines of DelayInvokeOneFrame()
// and WaitUntil() run too.
class FrameHookService : public IFrameHookService, public IServiceBase {
public:
    void Initialise() override;

    RoutineHandle StartRoutine(Routine routine) override;
    void StopRoutine(RoutineHandle routine) override;
    void StopAllRoutines() override;
    void DelayInvoke(float seconds, Delegate<> action) override;
    void DelayInvokeOneFrame(Delegate<> action) override;
    void WaitUntil(Question<bool> waitingCondition, Delegate<> onFinish, std::optional<float> timeoutSecond) override;

private:
    bool HasComponent(const char* purpose) const;

    // Set by Initialise(); HasComponent() tests it before each use.
    Ref<FrameHookComponent> component;
};

}
