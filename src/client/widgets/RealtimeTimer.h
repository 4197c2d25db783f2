#pragma once

#include "base/core/LocalizedTerm.h"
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

// Shows the time until, or since, a moment on the server's clock.
//   timer->StartupNewCountdown(fight.Start, {}, {{4, {this, &TitleBar::Announce}}, {0, {this, &TitleBar::Begin}}});
class RealtimeTimer : public Component {
public:
    // Creates the full text from the formatted time.
    using CustomPrefixFormatter = Question<std::string, const std::string&>;
    // Runs when this many whole seconds are left; 0 means at the end.
    using TimedCallback = std::pair<std::int32_t, Delegate<>>;

    // Runs once when a countdown ends.
    Delegate<> timeEnded;

    void StartupNewCountdown(DateTime targetTime, std::string optionalPrefix = {},
                             std::vector<TimedCallback> timedCallbacks = {});
    void StartupNewCountdown(const ServerDateTime& datetime, std::string optionalPrefix = {},
                             std::vector<TimedCallback> timedCallbacks = {});
    // Fills the time that has passed into the text.
    void StartNewCountUp(const ServerDateTime& datetime, LocalizedTerm text);
    void StartupNewCountdownWithCustomPrefixFormat(DateTime datetime, CustomPrefixFormatter prefixDelegate,
                                                   std::vector<TimedCallback> timedCallbacks = {});
    void ClearAndHide();
    // Shows this text instead of a time, until the next start.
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
    LocalizedTerm countUpText;
    std::vector<TimedCallback> timedCallbacks;
    std::int32_t nextSecond = 0; // the next second whose callbacks run
    DateTime dateTimeTarget;
    float sinceRefresh = 0;
    bool activated = false;
    bool ended = false; // by running out, so a corrected clock can restart it
    bool isCountingUp = false;
    std::optional<float> originalAlpha;
};

}
