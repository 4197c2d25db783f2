/*
 * Runs coroutines in step with the frame loop. Start registers a routine and runs it to its first
 * wait, where Suspend records the wait and its deadline; Pass later checks that wait and lets Run
 * resume the innermost coroutine. Nested routines are chained through their caller links and share
 * one RunningRoutine, whose current handle moves inward in Enter and outward at the final suspend.
 * Stop and StopAll leave the ended entry in the list, and the next Pass erases it.
 */
#include "base/engine/Routines.h"

#include "base/core/Log.h"
#include "base/engine/Component.h"

#include <algorithm>

namespace tolvex {

using Promise = Routine::promise_type;

struct RunningRoutine {
    // Owns the outermost coroutine frame. Inner routines live in the frames of their callers, so
    // destroying this one frees the whole chain.
    Routine root;
    std::coroutine_handle<Promise> current; // the innermost routine, which waits or runs
    const Component* host = nullptr;
    const Routines::Clocks* clocks = nullptr;

    Wait wait;
    double deadline = 0;
    std::uint64_t sinceFrame = 0;
    // True while the coroutine is on the call stack, when its frame must not be destroyed.
    bool resuming = false;
    bool stopped = false;
    bool finished = false;

    bool Ended() const { return stopped || finished; }

    bool IsWaitOver(bool endOfFrame) const {
        if (endOfFrame != (wait.what == Wait::For::EndOfFrame)) return false;
        if (wait.what == Wait::For::EndOfFrame) return true;
        // A wait started in frame 10 can end in frame 11 at the earliest, even with zero seconds.
        if (clocks->frame <= sinceFrame) return false;
        switch (wait.what) {
        case Wait::For::GameTime:
            return clocks->gameTime >= deadline;
        case Wait::For::RealTime:
            return clocks->realTime >= deadline;
        case Wait::For::Condition:
            return wait.condition();
        default:
            return true;
        }
    }

    // If an inner routine's object is destroyed, continues with its caller; without a caller, everything ends.
    void LeaveDestroyedObjects() {
        // Walks outward through the whole chain, so the outermost destroyed object decides. If A
        // calls B, B calls C and B's object is gone, A continues and C is dropped with B.
        for (auto handle = current; handle; handle = handle.promise().caller) {
            if (!handle.promise().belongsToObject || handle.promise().self.Alive()) continue;
            current = handle.promise().caller;
            wait = {};
            if (!current) stopped = true;
        }
    }

    // Frees the routine's resources when it has ended, but never while it is running.
    void Release() {
        if (resuming) return;
        current = nullptr;
        wait.condition = nullptr;
        // Moving the root out first leaves an empty handle behind while the destructors of the
        // coroutine's locals run.
        const Routine ending = std::move(root);
    }
};

void Promise::Suspend(Wait wait) {
    running->current = std::coroutine_handle<Promise>::from_promise(*this);
    running->sinceFrame = running->clocks->frame;
    // Seconds(0.5) at game time 12 gives 12.5. The other kinds of wait never read the deadline.
    running->deadline =
        wait.seconds + (wait.what == Wait::For::RealTime ? running->clocks->realTime : running->clocks->gameTime);
    running->wait = std::move(wait);
}

std::coroutine_handle<> Promise::Enter(std::coroutine_handle<Promise> inner, std::coroutine_handle<Promise> from) {
    inner.promise().running = running;
    inner.promise().caller = from;
    running->current = inner;
    // Returning the handle starts the inner routine at once, without waiting for a frame.
    return inner;
}

std::coroutine_handle<> Routine::ToCaller::await_suspend(std::coroutine_handle<Promise> ending) noexcept {
    Promise& promise = ending.promise();
    if (promise.caller) {
        promise.running->current = promise.caller;
        return promise.caller;
    }
    // The coroutine stays suspended at its end, so Run can still read the error from its promise.
    promise.running->finished = true;
    return std::noop_coroutine();
}

RoutineHandle Routines::Start(Routine routine, Component* host) {
    if (!routine.handle) return {};
    if (host && !host->Object().ActiveInHierarchy()) {
        Log::e("A routine cannot start on the hidden object " + host->Object().Name() + ".");
        return {};
    }
    auto started = std::make_shared<RunningRoutine>();
    started->root = std::move(routine);
    started->current = started->root.handle;
    started->current.promise().running = started.get();
    started->host = host;
    // Points to the member that Pass overwrites, so waits see the new time.
    started->clocks = &clocks;
    running.push_back(started);
    Run(*started);
    return RoutineHandle(started);
}

void Routines::Run(RunningRoutine& routine) {
    routine.resuming = true;
    routine.current.resume();
    routine.resuming = false;
    if (!routine.Ended()) return;
    // Must come before Release, which destroys the promise holding the error.
    if (routine.finished && routine.root.handle.promise().error) {
        try {
            std::rethrow_exception(routine.root.handle.promise().error);
        } catch (...) {
            LogCaughtError("a routine");
        }
    }
    routine.Release();
}

void Routines::Pass(const Clocks& now, bool endOfFrame) {
    clocks = now;
    const std::size_t count = running.size(); // routines started in this loop have already run once
    for (std::size_t i = 0; i < count; ++i) {
        // The copy keeps the entry valid when a resumed routine starts others and the vector
        // reallocates.
        const auto routine = running[i];
        if (routine->Ended() || routine->resuming) continue;
        // Comes before the wait check, so that a condition of a destroyed object isn't called.
        routine->LeaveDestroyedObjects();
        if (routine->Ended()) {
            routine->Release();
            continue;
        }
        try {
            if (!routine->IsWaitOver(endOfFrame)) continue;
        } catch (...) {
            LogCaughtError("the condition of a routine");
            // A condition that throws ends its routine instead of throwing again every frame.
            routine->stopped = true;
            routine->Release();
            continue;
        }
        Run(*routine);
    }
    std::erase_if(running, [](const auto& routine) { return routine->Ended(); });
}

void Routines::Resume(const Clocks& now) {
    Pass(now, false);
}
void Routines::ResumeAtEndOfFrame(const Clocks& now) {
    Pass(now, true);
}

void Routines::StopAll(const Component& host) {
    for (std::size_t i = 0; i < running.size(); ++i) {
        if (running[i]->host != &host || running[i]->Ended()) continue;
        const auto routine = running[i];
        routine->stopped = true;
        routine->Release();
    }
}

void Routines::Clear() {
    for (std::size_t i = 0; i < running.size(); ++i) {
        running[i]->stopped = true;
        running[i]->Release();
    }
    running.clear();
}

bool RoutineHandle::IsRunning() const {
    const auto routine = running.lock();
    return routine && !routine->Ended();
}

void RoutineHandle::Stop() {
    const auto routine = running.lock();
    if (!routine || routine->Ended()) return;
    // When a routine stops itself, Release does nothing yet; the routine runs on to its next wait,
    // and Run then frees it.
    routine->stopped = true;
    routine->Release();
}

}
