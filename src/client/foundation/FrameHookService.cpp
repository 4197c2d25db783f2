/*
 * Passes the engine's frame and application callbacks on to the events of the frame service, and
 * runs its coroutines and delays. Initialise() creates a scene object that outlives scene changes
 * and puts a FrameHookComponent on it; the component raises the events and hosts the routines.
 * Until then, requests that need the component are logged and dropped.
 */
#include "client/foundation/FrameHookService.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"

namespace tolvex {

OFFER_SERVICE(IFrameHookService, FrameHookService);

namespace {

// Takes the delegate by value: a coroutine keeps its own copy of such parameters while suspended,
// whereas a reference could dangle by the next frame.
Routine CallNextFrame(Delegate<> action) {
    co_await NextFrame();
    action();
}

// Without a deadline the wait also ends when the owner of the condition is gone. With one it goes
// on until the deadline, since the timeout still has to be reported.
Routine CallWhen(Question<bool> condition, Delegate<> onFinish, std::optional<double> deadline) {
    const auto isLate = [=] { return deadline && World::Current().GetTime().Now() >= *deadline; };
    // If the owner of a callback is gone, nobody needs the answer.
    co_await Until(
        [=] { return condition() || isLate() || !onFinish.IsAlive() || (!deadline && !condition.IsAlive()); });
    // A condition whose owner is gone can't have come true, so without a deadline `onFinish` isn't
    // called.
    if (condition.IsAlive() || deadline) onFinish();
}

}

DESCRIBE(FrameHookComponent, Component) {}

void FrameHookComponent::Created() {
    Application& application = Application::Get();
    application.OnFocus += {this, &FrameHookComponent::HandleFocus};
    application.OnPause += {this, &FrameHookComponent::HandlePause};
    application.OnQuit += {this, &FrameHookComponent::HandleQuit};
}

void FrameHookComponent::FixedStep() {
    // The service is assigned after AddComponent() returns, so a callback can come before there is
    // one.
    if (service) service->onFixedUpdate.RaiseEach();
}

void FrameHookComponent::Frame() {
    if (service) service->onUpdate.RaiseEach();
}

void FrameHookComponent::LateFrame() {
    if (service) service->onLateUpdate.RaiseEach();
}

void FrameHookComponent::HandleFocus(bool gained) {
    if (service) (gained ? service->onApplicationFocusGained : service->onApplicationFocusLost).RaiseEach();
}

void FrameHookComponent::HandlePause(bool paused) {
    if (service) (paused ? service->onApplicationPaused : service->onApplicationResumed).RaiseEach();
}

void FrameHookComponent::HandleQuit() {
    if (service) service->onApplicationQuit.RaiseEach();
}

void FrameHookService::Initialise() {
    SceneObject* const object = SceneObject::Make("FrameHookService");
    object->KeepAcrossScenes();
    component = object->AddComponent<FrameHookComponent>();
    component->service = this;
}

bool FrameHookService::HasComponent(const char* purpose) const {
    if (component) return true;
    Log::e(std::string("Unable to ") + purpose + " because the routine component does not exist.");
    return false;
}

RoutineHandle FrameHookService::StartRoutine(Routine routine) {
    return HasComponent("start a routine") ? component->StartRoutine(std::move(routine)) : RoutineHandle();
}

void FrameHookService::StopRoutine(RoutineHandle routine) {
    if (HasComponent("stop a routine")) routine.Stop();
}

void FrameHookService::StopAllRoutines() {
    if (HasComponent("stop all routines")) component->StopAllRoutines();
}

void FrameHookService::DelayInvoke(float seconds, Delegate<> action) {
    // Runs inside this call and needs no component, so the action may finish before the caller's
    // next line.
    if (seconds <= 0) return action();
    if (HasComponent("start a delay")) component->CallLater(std::move(action), seconds);
}

void FrameHookService::DelayInvokeOneFrame(Delegate<> action) {
    StartRoutine(CallNextFrame(std::move(action)));
}

void FrameHookService::WaitUntil(Question<bool> waitingCondition, Delegate<> onFinish,
                                 std::optional<float> timeoutSecond) {
    std::optional<double> deadline;
    // The timeout becomes a fixed point in game time: 2.5 seconds requested at 100 give a deadline
    // of 102.5.
    if (timeoutSecond) deadline = World::Current().GetTime().Now() + *timeoutSecond;
    StartRoutine(CallWhen(std::move(waitingCondition), std::move(onFinish), deadline));
}

}
