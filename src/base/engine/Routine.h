#pragma once

#include "base/core/Trackable.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace tolvex {

// A wait in a routine. It has a deadline, and never ends in the frame in which it started; only Until checks its
// condition immediately.
struct Wait {
    enum class For : std::uint8_t { Frame, GameTime, RealTime, Condition, EndOfFrame };
    For what = For::Frame;
    double seconds = 0;
    std::function<bool()> condition;
};
inline Wait NextFrame() {
    return {};
}
inline Wait EndOfFrame() {
    return {Wait::For::EndOfFrame, 0, {}};
}
inline Wait Seconds(double gameTime) {
    return {Wait::For::GameTime, gameTime, {}};
}
inline Wait RealSeconds(double realTime) {
    return {Wait::For::RealTime, realTime, {}};
}
inline Wait Until(std::function<bool()> condition) {
    return {Wait::For::Condition, 0, std::move(condition)};
}

struct RunningRoutine;

// A coroutine run by the world. It ends when the object that owns the method is destroyed. Pass parameters by value,
// because the caller's variables are gone after the first wait.
//   Routine Splash::Fade(float seconds) { … co_await NextFrame(); … }
//   StartRoutine(Fade(0.5F));
class [[nodiscard]] Routine {
public:
    struct promise_type;

    struct ToCaller {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ending) noexcept;
        void await_resume() noexcept {}
    };

    struct promise_type {
        promise_type() = default;
        template<class T, class... Parameters>
            requires std::derived_from<std::remove_cvref_t<T>, Trackable>
        explicit promise_type(T& self, const Parameters&...) : self(self.Line()), belongsToObject(true) {}
        template<class T, class... Parameters>
        explicit promise_type(T&&, const Parameters&...) {}

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        ToCaller final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }

        auto await_transform(Wait wait) {
            struct Waiting {
                promise_type& promise;
                Wait wait;
                bool await_ready() { return wait.what == Wait::For::Condition && wait.condition(); }
                void await_suspend(std::coroutine_handle<>) { promise.Suspend(std::move(wait)); }
                void await_resume() {}
            };
            return Waiting{*this, std::move(wait)};
        }
        // Runs another routine as part of this one and rethrows its exceptions here.
        auto await_transform(Routine&& inner) {
            struct Calling {
                promise_type& promise;
                Routine inner;
                bool await_ready() { return !inner.handle; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> caller) {
                    return promise.Enter(inner.handle, caller);
                }
                void await_resume() {
                    if (inner.handle && inner.handle.promise().error)
                        std::rethrow_exception(inner.handle.promise().error);
                }
            };
            return Calling{*this, std::move(inner)};
        }

        void Suspend(Wait wait);
        std::coroutine_handle<> Enter(std::coroutine_handle<promise_type> inner,
                                      std::coroutine_handle<promise_type> caller);

        Lifeline self;
        bool belongsToObject = false;
        std::coroutine_handle<promise_type> caller;
        RunningRoutine* running = nullptr;
        std::exception_ptr error;
    };

    Routine() = default;
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)), kept(std::move(other.kept)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        std::swap(kept, other.kept);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

    // Keeps an object alive as long as the routine exists.
    void Keep(std::shared_ptr<void> value) { kept = std::move(value); }

private:
    friend class Routines;
    friend struct RunningRoutine;
    explicit Routine(std::coroutine_handle<promise_type> handle) : handle(handle) {}

    std::coroutine_handle<promise_type> handle;
    std::shared_ptr<void> kept;
};

// Refers to a started routine without keeping it alive.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const;
    void Stop();
    explicit operator bool() const { return IsRunning(); }

private:
    friend class Routines;
    explicit RoutineHandle(std::weak_ptr<RunningRoutine> running) : running(std::move(running)) {}
    std::weak_ptr<RunningRoutine> running;
};

}
