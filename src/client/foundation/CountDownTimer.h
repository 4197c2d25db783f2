#pragma once

#include "base/core/ServerDateTime.h"

namespace tolvex {

// Counts down to a moment on the server's clock: calls `onTick` in every frame and `onFinish` once. Callbacks whose
// owner is gone are left out.
class CountDownTimer : public Trackable {
public:
    DateTime TargetTime;

    CountDownTimer() = default;
    CountDownTimer(const CountDownTimer&) = delete;
    CountDownTimer& operator=(const CountDownTimer&) = delete;
    ~CountDownTimer() override;

    // Begins anew, whatever the timer was doing. A moment that has passed ends in the next frame.
    void Start(DateTime time, Delegate<> onFinish, Delegate<> onTick = {});
    void Start(const ServerDateTime& time, Delegate<> onFinish, Delegate<> onTick = {});
    void StartInSeconds(float seconds, Delegate<> onFinish, Delegate<> onTick = {});
    // Ends early. `onFinish` is called when that is asked for and the moment still lay ahead.
    void StopTimer(bool callFinish);
    // Gets no more frames; everything else stays.
    void Clear();

private:
    void OnTick();
    void FinishTimer();

    Delegate<> onTimeFinished;
    Delegate<> onTick;
    bool activated = false;
};

}
