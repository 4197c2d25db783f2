#pragma once

#include "base/core/ServerDateTime.h"
#include "base/engine/Component.h"

#include <span>
#include <string>
#include <utility>
#include <vector>

namespace tolvex {

namespace ui {
class Label;
}

ENUMERATION(TimerDisplayFormat, std::int32_t, RAW = 0, UNITS = 1, DIGITAL = 2);

// Shows how long is left until a moment on the server's clock, or how long ago one was.
//   timer->StartupNewCountdown(fight.Start, {}, {{4, {this, &TitleBar::Announce}}, {0, {this, &TitleBar::Begin}}});
class RealtimeTimer : public Component {
public:
    // Makes the whole text from that of the time.
    using CustomPrefixFormatter = Question<std::string, const std::string&>;
    // Runs when so many whole seconds are left; with 0 at the end.
    using TimedCallback = std::pair<std::int32_t, Delegate<>>;

    // Runs once when a countdown ends.
    Delegate<> timeEnded;

    void StartupNewCountdown(DateTime targetTime, std::string optionalPrefix = {},
                             std::vector<TimedCallback> timedCallbacks = {});
    void StartupNewCountdown(const ServerDateTime& datetime, std::string optionalPrefix = {},
                             std::vector<TimedCallback> timedCallbacks = {});
    void StartNewCountUp(const ServerDateTime& datetime, std::string optionalPrefix = {});
    void StartupNewCountdownWithCustomPrefixFormat(DateTime datetime, CustomPrefixFormatter prefixDelegate,
                                                   std::vector<TimedCallback> timedCallbacks = {});
    void ClearAndHide();
    // Shows this in place of a time, until the next start.
    void OverrideLabelText(const std::string& text);
    bool IsActivated() const { return activated; }

    void Shown() override;
    void Hidden() override;
    void Started() override;
    void Frame() override;

    DESCRIBED(RealtimeTimer)

protected:
    Ref<ui::Label> timeLabel;

private:
    void Begin(DateTime target, std::string newPrefix, std::vector<TimedCallback> callbacks, bool up);
    void ValidateTimeAfterResync(DateTime utcNow);
    void Refresh();
    std::vector<TimedCallback> TakeDueCallbacks(double secondsLeft);
    void UpdateLabel(double seconds);
    std::string TimeText(double seconds) const;
    void RememberAlpha();
    void Activate();

    TimerDisplayFormat format = TimerDisplayFormat::RAW;
    std::int32_t unitFormatUnitAmount = 2;
    bool hideOnZero = false;

    std::string prefix;
    CustomPrefixFormatter customPrefixFormatter;
    std::vector<TimedCallback> timedCallbacks;
    std::int32_t nextSecond = 0; // whose callbacks are the next to run
    DateTime dateTimeTarget;
    float sinceRefresh = 0;
    bool activated = false;
    bool ended = false; // by itself, and so a clock that is set back starts it again
    bool isCountingUp = false;
    std::optional<float> originalAlpha;
};

}
