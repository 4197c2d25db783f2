#pragma once

#include "base/core/DateTime.h"
#include "base/core/Event.h"

#include <atomic>
#include <functional>
#include <future>
#include <list>
#include <mutex>
#include <stop_token>
#include <thread>

namespace tolvex {

// Repeats an action on a thread of its own: first after the due time, then with a period between the end of one and
// the start of the next.
class TimerAsync {
public:
    using Action = std::function<void(const std::stop_token&)>;

    // With overlap, an action begins one period after the one before began, whether that has ended or not.
    // With recovery, an action that fails is reported and the timer goes on; without it, the timer ends.
    TimerAsync(Action scheduledAction, TimeSpan dueTime, TimeSpan period,
               bool canStartNextActionBeforePreviousIsCompleted, bool automaticErrorRecovery);
    // Stops, and waits for what still runs.
    ~TimerAsync();
    TimerAsync(const TimerAsync&) = delete;
    TimerAsync& operator=(const TimerAsync&) = delete;

    // Subscribe before the start. Called on the timer's thread.
    Event<TimerAsync&, std::exception_ptr> OnError;

    void Start();
    // Comes back when the last action has ended.
    void Stop();
    bool IsRunning() const { return isRunning; }

private:
    void RunScheduledAction(const std::stop_token& stop);
    void RunTimedAction(const std::stop_token& stop);
    void Report();

    const Action scheduledAction;
    const TimeSpan dueTime;
    const TimeSpan period;
    const bool overlaps;
    const bool recovers;

    std::mutex lock; // makes Start and Stop exclusive
    std::atomic<bool> isRunning = false;
    std::list<std::future<void>> overlapping;
    std::stop_source stopping; // of the running loop
    std::jthread loop;
};

}
