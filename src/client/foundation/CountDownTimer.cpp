/*
 * Runs a countdown by comparing its end time with server time on each frame update. Start
 * subscribes CheckTime to the frame service, and CheckTime unsubscribes before it calls back, so a
 * callback that restarts the timer keeps its new subscription.
 */
#include "client/foundation/CountDownTimer.h"

#include "base/core/Guarded.h"
#include "base/core/Numbers.h"
#include "base/core/Process.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"

#include <algorithm>

namespace tolvex {

namespace {

// Null without a frame service, as when only a part of the game runs: timers stand still then.
IFrameHookService* Frames() {
    return Process::Exists() ? Service::TryGet<IFrameHookService>() : nullptr;
}

}

// An exception that leaves a destructor ends the program, hence the guard.
CountDownTimer::~CountDownTimer() {
    Guarded("the end of a countdown", [this] { StopTimer(); });
}

void CountDownTimer::Start(DateTime time, Delegate<> onFinish) {
    StopTimer();
    end = time;
    onFinished = std::move(onFinish);
    if (auto* const frames = Frames()) frames->onUpdate += {this, &CountDownTimer::CheckTime};
}

void CountDownTimer::StartInSeconds(float seconds, Delegate<> onFinish) {
    const DateTime now = CustomDate::ServerNow();
    // Keeps the end within DateTime: at the earliest tick 0, at the latest a millisecond before
    // MaxTicks, however large or negative `seconds` is.
    const std::int64_t longest = DateTime::MaxTicks - now.Ticks - TimeSpan::TicksPerSecond / 1000;
    const auto ticks = Numbers::Saturate<std::int64_t>(double{seconds} * TimeSpan::TicksPerSecond);
    Start(now + TimeSpan{std::clamp(ticks, -now.Ticks, longest)}, std::move(onFinish));
}

void CountDownTimer::StopTimer() {
    if (auto* const frames = Frames()) frames->onUpdate -= {this, &CountDownTimer::CheckTime};
}

void CountDownTimer::CheckTime() {
    if (!ServerDateTime::TimeHasExpired(end)) return;
    StopTimer();
    const Delegate<> finished = onFinished; // it may restart or destroy the timer
    finished();
}

}
