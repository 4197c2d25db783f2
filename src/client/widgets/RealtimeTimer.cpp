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

}

DESCRIBE(RealtimeTimer) {
    d.Base<Component>()
        .Field("timeLabel", &RealtimeTimer::timeLabel)
        .Field("format", &RealtimeTimer::format)
        .Field("unitFormatUnitAmount", &RealtimeTimer::unitFormatUnitAmount)
        .Field("hideOnZero", &RealtimeTimer::hideOnZero);
}

void RealtimeTimer::Begin(DateTime target, std::string newPrefix, std::vector<TimedCallback> callbacks, bool up) {
    prefix = std::move(newPrefix);
    timedCallbacks = std::move(callbacks);
    dateTimeTarget = target;
    const double left = ServerDateTime::LeftUntil(target).TotalSeconds();
    std::erase_if(timedCallbacks, [&](const TimedCallback& timed) { return timed.first > 0 && left < timed.first; });
    isCountingUp = up;
    RememberAlpha();
    activated = true;
    ended = false;
    sinceRefresh = RefreshInterval; // the next frame writes it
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

void RealtimeTimer::StartNewCountUp(const ServerDateTime& datetime, std::string optionalPrefix) {
    customPrefixFormatter = {};
    Begin(datetime.DateTime, std::move(optionalPrefix), {}, true);
}

void RealtimeTimer::StartupNewCountdownWithCustomPrefixFormat(DateTime datetime, CustomPrefixFormatter prefixDelegate,
                                                              std::vector<TimedCallback> callbacks) {
    customPrefixFormatter = std::move(prefixDelegate);
    Begin(datetime, {}, std::move(callbacks), false);
}

void RealtimeTimer::ClearAndHide() {
    RememberAlpha();
    timedCallbacks.clear();
    activated = ended = false;
    timeLabel->SetAlpha(0);
}

void RealtimeTimer::OverrideLabelText(const std::string& text) {
    activated = ended = false;
    timeLabel->SetAlpha(1);
    timeLabel->SetText(text);
}

void RealtimeTimer::RememberAlpha() {
    if (!originalAlpha) originalAlpha = timeLabel->Alpha();
}

void RealtimeTimer::Shown() {
    ServerDateTime::OnDateTimeSynced() += {this, &RealtimeTimer::ValidateTimeAfterResync};
}

void RealtimeTimer::Hidden() {
    ServerDateTime::OnDateTimeSynced() -= {this, &RealtimeTimer::ValidateTimeAfterResync};
}

void RealtimeTimer::Started() {
    RememberAlpha();
    if (hideOnZero && !activated) timeLabel->SetAlpha(0);
}

// The clock had run ahead, and the moment still lies before us.
void RealtimeTimer::ValidateTimeAfterResync(DateTime) {
    if (ended && !ServerDateTime::TimeHasExpired(dateTimeTarget)) activated = true;
}

void RealtimeTimer::Frame() {
    if (!activated) return;
    if (sinceRefresh >= RefreshInterval) {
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
    if (left > 0) {
        timeLabel->SetAlpha(*originalAlpha);
        UpdateLabel(left);
    } else {
        activated = false;
        ended = true;
        if (hideOnZero) timeLabel->SetAlpha(0);
        timeEnded();
    }
    RunCallbacks(left);
}

// A refresh may come late and pass a second by: what was due then runs now.
void RealtimeTimer::RunCallbacks(double secondsLeft) {
    std::vector<TimedCallback> due;
    std::erase_if(timedCallbacks, [&](const TimedCallback& timed) {
        const bool isDue = timed.first > 0 ? secondsLeft < timed.first + 1 : secondsLeft <= 0;
        if (isDue) due.push_back(timed);
        return isDue;
    });
    std::ranges::stable_sort(due, std::greater(), &TimedCallback::first);
    for (const auto& [second, callback] : due)
        callback();
}

void RealtimeTimer::UpdateLabel(double seconds) {
    const std::string time = TimeText(seconds);
    timeLabel->SetText(customPrefixFormatter ? customPrefixFormatter(time) : prefix + time);
}

std::string RealtimeTimer::TimeText(double seconds) const {
    const auto whole = static_cast<std::int32_t>(std::clamp(seconds, 0.0, 2147483647.0));
    switch (format) {
    case TimerDisplayFormat::RAW:
        return GlobalizationServiceFormatter::NumberToString(seconds);
    case TimerDisplayFormat::UNITS:
        return Util::IntToTimeString(whole, unitFormatUnitAmount);
    case TimerDisplayFormat::DIGITAL:
        return Format("{0:00}:{1:00}", whole / 60, whole % 60);
    }
    return {};
}

}
