#pragma once

#include "base/core/ServerDateTime.h"

namespace tolvex {

// Calls back once when a server time is reached, unless the owner of the callback is gone.
class CountDownTimer : public Trackable {
public:
    CountDownTimer() = default;
    CountDownTimer(const CountDownTimer&) = delete;
    CountDownTimer& operator=(const CountDownTimer&) = delete;
    ~CountDownTimer() override;

    // Restarts the timer. A time in the past ends in the next frame.
    void Start(DateTime time, Delegate<> onFinish);
    void StartInSeconds(float seconds, Delegate<> onFinish);
    void StopTimer();

private:
    void CheckTime();

    DateTime end;
    Delegate<> onFinished;
};

}
