/*
 * Runs an action again and again from a loop on a thread of its own. Start and Stop exclude each
 * other through a lock, which Stop holds while it waits for the loop; the loop never takes it and
 * works with the stop token and the atomic flag instead. Errors that reach the loop go to OnError,
 * and end it unless recovery is on.
 */
#include "client/foundation/TimerAsync.h"

#include "base/core/Errors.h"
#include "base/core/ThreadPool.h"

#include <chrono>

namespace tolvex {

namespace {

// The timer whose loop runs on this thread: its action can't wait for itself.
thread_local const TimerAsync* ownTimer = nullptr;

}

TimerAsync::TimerAsync(Action scheduledAction, TimeSpan dueTime, TimeSpan period,
                       bool canStartNextActionBeforePreviousIsCompleted, bool automaticErrorRecovery)
    : scheduledAction(std::move(scheduledAction)),
      dueTime(dueTime),
      period(period),
      overlaps(canStartNextActionBeforePreviousIsCompleted),
      recovers(automaticErrorRecovery) {
    // The parameter of the same name has been moved from, so the check must look at the member.
    if (!this->scheduledAction) throw MissingArgumentError("scheduledAction");
    if (dueTime < TimeSpan()) throw OutOfRangeError("dueTime", "due time must be equal or greater than zero");
    if (period < TimeSpan()) throw OutOfRangeError("period", "period must be equal or greater than zero");
}

TimerAsync::~TimerAsync() {
    Stop();
}

void TimerAsync::Start() {
    // Must come before the lock: a Stop on another thread may hold it while waiting for this very
    // thread.
    if (ownTimer == this) return;
    const std::scoped_lock guard(lock);
    if (isRunning) return;
    isRunning = true;
    // A stop source stays stopped once requested, so each run of the loop needs a new one.
    stopping = {};
    loop = std::jthread([this, stop = stopping.get_token()] { RunScheduledAction(stop); });
}

void TimerAsync::Stop() {
    // An action may stop its timer before Start() has returned.
    if (ownTimer == this) return void(stopping.request_stop());
    const std::scoped_lock guard(lock);
    stopping.request_stop();
    // Assigning an empty thread joins the old one. After that the loop no longer changes the list,
    // and clearing it waits for the overlapping runs, because a future from std::async blocks in
    // its destructor.
    loop = {};
    overlapping.clear();
}

void TimerAsync::RunScheduledAction(const std::stop_token& stop) {
    ownTimer = this;
    bool goesOn = ThreadPool::Sleep(stop, dueTime.TotalSeconds());
    while (goesOn) {
        bool failed = false;
        try {
            RunTimedAction(stop);
        } catch (...) {
            failed = true;
            if (!stop.stop_requested()) Report();
        }
        // Also waits after a failure, so that an action that always fails doesn't keep a core busy.
        goesOn = (!failed || recovers) && ThreadPool::Sleep(stop, period.TotalSeconds());
    }
    isRunning = false;
}

void TimerAsync::RunTimedAction(const std::stop_token& stop) {
    if (!overlaps) return scheduledAction(stop);
    std::erase_if(overlapping, [](const auto& action) {
        return action.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    });
    overlapping.push_back(std::async(std::launch::async, scheduledAction, stop));
}

void TimerAsync::Report() {
    const std::exception_ptr error = std::current_exception();
    try {
        OnError(*this, error);
    } catch (...) {
        // An exception that escaped from the timer's thread would terminate the program.
        LogCaughtError("the report of a timer");
    }
}

}
