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

CountDownTimer::~CountDownTimer() {
    Guarded("the end of a countdown", [this] { Clear(); });
}

void CountDownTimer::Start(DateTime time, Delegate<> onFinish, Delegate<> tick) {
    Clear();
    if (auto* const frames = Frames()) frames->onUpdate += {this, &CountDownTimer::OnTick};
    TargetTime = time;
    activated = true;
    onTimeFinished = std::move(onFinish);
    onTick = std::move(tick);
}

void CountDownTimer::Start(const ServerDateTime& time, Delegate<> onFinish, Delegate<> tick) {
    Start(time.DateTime, std::move(onFinish), std::move(tick));
}

void CountDownTimer::StartInSeconds(float seconds, Delegate<> onFinish, Delegate<> tick) {
    const DateTime now = CustomDate::ServerNow();
    const std::int64_t longest = DateTime::MaxTicks - now.Ticks - TimeSpan::TicksPerSecond / 1000;
    const auto ticks = Numbers::Saturate<std::int64_t>(double{seconds} * TimeSpan::TicksPerSecond);
    Start(now + TimeSpan{std::clamp(ticks, -now.Ticks, longest)}, std::move(onFinish), std::move(tick));
}

void CountDownTimer::StopTimer(bool callFinish) {
    Clear();
    activated = false;
    if (ServerDateTime::TimeHasExpired(TargetTime)) return;
    TargetTime = CustomDate::ServerNow();
    if (callFinish) FinishTimer();
}

void CountDownTimer::Clear() {
    if (auto* const frames = Frames()) frames->onUpdate -= {this, &CountDownTimer::OnTick};
}

void CountDownTimer::OnTick() {
    // A callback may destroy the timer.
    const Ref<CountDownTimer> self = this;
    if (activated && ServerDateTime::TimeHasExpired(TargetTime)) {
        activated = false;
        FinishTimer();
    }
    if (self) onTick();
}

void CountDownTimer::FinishTimer() {
    Clear();
    onTimeFinished();
}

}
