#pragma once

#include "base/core/ServerDateTime.h"

namespace tolvex {

// Counts down to a server time: calls `onTick` in every frame and `onFinish` once. Skips callbacks whose owner is gone.
class CountDownTimer : public Trackable {
public:
    DateTime TargetTime;

    CountDownTimer() = default;
    CountDownTimer(const CountDownTimer&) = delete;
    CountDownTimer& operator=(const CountDownTimer&) = delete;
    ~CountDownTimer() override;

    // Restarts the timer. A time in the past ends in the next frame.
    void Start(DateTime time, Delegate<> onFinish, Delegate<> onTick = {});
    void Start(const ServerDateTime& time, Delegate<> onFinish, Delegate<> onTick = {});
    void StartInSeconds(float seconds, Delegate<> onFinish, Delegate<> onTick = {});
    // Ends early. Calls `onFinish` if requested and the time was still in the future.
    void StopTimer(bool callFinish);
    // Stops the frame updates; changes nothing else.
    void Clear();

private:
    void OnTick();
    void FinishTimer();

    Delegate<> onTimeFinished;
    Delegate<> onTick;
    bool activated = false;
};

}
