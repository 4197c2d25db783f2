/*
 * Shows a countdown or a count-up against the server clock, refreshing the label once a second.
 * The start methods all lead to Begin, which stores the target and calls Activate; Frame then
 * calls Refresh, which updates the text, runs the callbacks that are due and detects the end. A
 * countdown that ran out is marked as ended rather than merely inactive, so that a clock
 * correction can revive it. Handlers may start a new countdown from inside Refresh, so state is
 * settled before they run.
 */
#include "client/widgets/RealtimeTimer.h"

#include "base/core/Format.h"
#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr float RefreshInterval = 1;

// Drops the fraction, turns negative times into 0 and caps huge ones, which would otherwise
// overflow the conversion.
std::int32_t WholeSeconds(double seconds) {
    return static_cast<std::int32_t>(std::clamp(seconds, 0.0, 2147483647.0));
}

}

DESCRIBE(RealtimeTimer, Component) {
    FIELDS(timeLabel, format, unitFormatUnitAmount, hideOnZero);
}

void RealtimeTimer::Begin(DateTime target, std::string newPrefix, std::vector<TimedCallback> callbacks, bool up) {
    // Evaluated twice: here for the old target, and after Activate for the new one.
    const auto isOver = [this] {
        return (activated || ended) && !isCountingUp && ServerDateTime::TimeHasExpired(dateTimeTarget);
    };
    const bool wasOver = isOver();
    const float waited = sinceRefresh;
    prefix = std::move(newPrefix);
    timedCallbacks = std::move(callbacks);
    // Largest second first, so that callbacks caught up in one refresh run in the order of time.
    // Those with equal seconds keep the order in which they were given.
    std::ranges::stable_sort(timedCallbacks, std::greater(), &TimedCallback::first);
    dateTimeTarget = target;
    isCountingUp = up;
    RememberAlpha();
    if (!up && target.Ticks == DateTime::MaxTicks) return ClearAndHide(); // such a moment never comes
    Activate();
    // The end of the last countdown may have loaded this one. If it is over too, the game must not load again and again
    // without a pause.
    if (wasOver && isOver()) sinceRefresh = waited;
}

void RealtimeTimer::Activate() {
    activated = true;
    ended = false;
    // Callbacks for moments already past at the start are skipped: with 10.4 seconds left this is
    // 10, so one set for 30 doesn't run.
    nextSecond = std::max(WholeSeconds(ServerDateTime::LeftUntil(dateTimeTarget).TotalSeconds()), 0);
    sinceRefresh = RefreshInterval; // the next frame updates the text
}

void RealtimeTimer::StartupNewCountdown(DateTime targetTime, std::string optionalPrefix,
                                        std::vector<TimedCallback> callbacks) {
    Begin(targetTime, std::move(optionalPrefix), std::move(callbacks), false);
}

void RealtimeTimer::StartupNewCountdown(const ServerDateTime& datetime, std::string optionalPrefix,
                                        std::vector<TimedCallback> callbacks) {
    customPrefixFormatter = {};
    Begin(datetime.DateTime, std::move(optionalPrefix), std::move(callbacks), false);
}

void RealtimeTimer::StartNewCountUp(const ServerDateTime& datetime, LocalizedTerm text) {
    customPrefixFormatter = {};
    countUpText = text;
    Begin(datetime.DateTime, {}, {}, true);
}

void RealtimeTimer::StartupNewCountdownWithCustomPrefixFormat(DateTime datetime, CustomPrefixFormatter prefixDelegate,
                                                              std::vector<TimedCallback> callbacks) {
    customPrefixFormatter = std::move(prefixDelegate);
    Begin(datetime, {}, std::move(callbacks), false);
}

void RealtimeTimer::ClearAndHide() {
    RememberAlpha();
    timedCallbacks.clear();
    // Clearing ended as well keeps a clock correction from bringing the hidden timer back.
    activated = ended = false;
    timeLabel->SetText(""); // otherwise it keeps its place in a column
    timeLabel->SetAlpha(0);
}

void RealtimeTimer::OverrideLabelText(const std::string& text) {
    activated = ended = false;
    timeLabel->SetAlpha(1);
    timeLabel->SetText(text);
}

void RealtimeTimer::RememberAlpha() {
    // Stored only once, before this class first sets the alpha to 0; later calls would otherwise
    // remember the hidden state as the original.
    if (!originalAlpha) originalAlpha = timeLabel->Alpha();
}

void RealtimeTimer::Shown() {
    // Corrections are heard only while shown, and Hidden removes the same subscription.
    ServerDateTime::OnDateTimeSynced() += {this, &RealtimeTimer::ValidateTimeAfterResync};
}

void RealtimeTimer::Hidden() {
    ServerDateTime::OnDateTimeSynced() -= {this, &RealtimeTimer::ValidateTimeAfterResync};
}

void RealtimeTimer::Started() {
    RememberAlpha();
    if (hideOnZero && !activated) timeLabel->SetAlpha(0);
}

// After a clock correction, the target time may be in the future again.
void RealtimeTimer::ValidateTimeAfterResync(DateTime) {
    if (ended && !ServerDateTime::TimeHasExpired(dateTimeTarget)) Activate();
}

void RealtimeTimer::Frame() {
    if (!activated) return;
    if (sinceRefresh >= RefreshInterval) {
        // Must come before Refresh: a handler may start another countdown, and Activate then sets
        // this so that the next frame updates the text.
        sinceRefresh = 0;
        Refresh();
    }
    sinceRefresh += World::Current().GetTime().Delta();
}

void RealtimeTimer::Refresh() {
    if (isCountingUp) {
        timeLabel->SetAlpha(*originalAlpha);
        return UpdateLabel(ServerDateTime::PassedFrom(dateTimeTarget).TotalSeconds());
    }
    const double left = ServerDateTime::LeftUntil(dateTimeTarget).TotalSeconds();
    // A callback may start the next countdown, which has its own callbacks.
    const std::vector<TimedCallback> due = TakeDueCallbacks(left);
    if (left > 0) {
        timeLabel->SetAlpha(*originalAlpha);
        UpdateLabel(left);
    } else {
        // The flags change before timeEnded runs, because its handler may start the next countdown
        // and set them anew.
        activated = false;
        ended = true;
        if (hideOnZero) timeLabel->SetAlpha(0);
        timeEnded();
    }
    // Runs after timeEnded and from a local list, so these callbacks still run if a handler has
    // already replaced the timer's own.
    for (const auto& [second, callback] : due)
        callback();
}

// A late refresh may skip a second, so run all callbacks that were due since the last one.
std::vector<RealtimeTimer::TimedCallback> RealtimeTimer::TakeDueCallbacks(double secondsLeft) {
    // While any time is left this is at least 1, so callbacks for 0 wait for the real end even
    // with 0.4 seconds to go.
    const std::int32_t reached = secondsLeft > 0 ? std::max(WholeSeconds(secondsLeft), 1) : 0;
    std::vector<TimedCallback> due;
    std::ranges::copy_if(timedCallbacks, std::back_inserter(due), [&](const TimedCallback& timed) {
        // With nextSecond at 10 and 7.6 seconds left, reached is 7: callbacks for 10, 9, 8 and 7
        // run now, and nextSecond becomes 6.
        return timed.first >= reached && timed.first <= nextSecond;
    });
    // Never rises here, so a second whose callbacks have run isn't repeated if the time left
    // grows. After the end it is -1, which matches nothing.
    nextSecond = std::min(nextSecond, reached - 1);
    return due;
}

void RealtimeTimer::UpdateLabel(double seconds) {
    const std::string time = TimeText(seconds);
    timeLabel->SetText(isCountingUp            ? countUpText(time)
                       : customPrefixFormatter ? customPrefixFormatter(time)
                                               : prefix + time);
}

std::string RealtimeTimer::TimeText(double seconds) const {
    const std::int32_t whole = WholeSeconds(seconds);
    switch (format) {
    case TimerDisplayFormat::RAW:
        return GlobalizationServiceFormatter::NumberToString(seconds);
    case TimerDisplayFormat::UNITS:
        return Util::IntToTimeString(whole, unitFormatUnitAmount);
    case TimerDisplayFormat::DIGITAL:
        // Minutes aren't split into hours: 3725 seconds read 62:05.
        return Format("{0:00}:{1:00}", whole / 60, whole % 60);
    }
    return {};
}

}
