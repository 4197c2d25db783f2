/*
 * Plays a list of speed steps as a routine, with eased transitions and an action per step, and
 * releases the speed at the end. `SkipToLastSetting` replaces that routine with a short
 * fast-forward. All waiting uses real time, so the changed speed doesn't stretch it.
 */
#include "client/fights/TimeStretcher.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(TimeStretcher, Component) {
    FIELDS(stretches);
}

void TimeStretcher::StartSequence(const Delegate<>& onFinish, std::vector<Cue> cues) {
    if (!sequence) sequence = StartRoutine(Play(onFinish, std::move(cues)));
}

void TimeStretcher::SkipToLastSetting() {
    if (!sequence) return;
    sequence.Stop();
    sequence = StartRoutine(Rush());
}

Routine TimeStretcher::Play(Delegate<> onFinish, std::vector<Cue> cues) {
    // Gives each step a cue: missing ones become empty, extra ones are dropped.
    cues.resize(stretches.size());
    for (std::size_t step = 0; step < stretches.size(); ++step) {
        // The first step has no transition before it, so its action runs here regardless of the
        // flag. Later ones run here or at the transition, never twice.
        if (step == 0 || !cues[step].callOnTransition) cues[step].action();
        const auto [scale, duration, transition] = stretches[step];
        Run(scale);
        co_await RealSeconds(duration);
        if (step + 1 == stretches.size()) break;
        if (cues[step + 1].callOnTransition) cues[step + 1].action();
        co_await Change(scale, stretches[step + 1].x, transition);
    }
    speed.Release();
    onFinish();
}

Routine TimeStretcher::Rush() {
    constexpr float fast = 20;
    Run(fast);
    co_await RealSeconds(0.1);
    co_await Change(fast, 1, 0.2F);
    speed.Release();
}

Routine TimeStretcher::Change(float from, float to, float seconds) {
    for (float passed = 0; passed < seconds;) {
        passed += World::Current().GetTime().RealDelta();
        // Capped at 1 so that a long frame can't overshoot. The curve starts and ends gently: a
        // share of 0.25 gives 0.16.
        const float share = std::min(passed / seconds, 1.F);
        Run(Lerp(from, to, share * share * (3 - 2 * share)));
        co_await NextFrame();
    }
}

void TimeStretcher::Run(float scale) {
    speed = World::Current().GetTime().HoldScale(scale, 0);
}

}
