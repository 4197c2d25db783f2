/*
 * Turns the seconds left into an end time on the server's clock: 90 ends a minute and a half after
 * the server's present time.
 */
#include "client/screens/views/UITimerComponent.h"

#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

DESCRIBE(UITimerComponent) {
    d.Base<Component>().Field("timer", &UITimerComponent::timer);
}

void UITimerComponent::SetTimer(float timeLeft, const std::string& optionalPrefix) {
    timer->StartupNewCountdown(CustomDate::ServerNow() + TimeSpan::FromSeconds(timeLeft), optionalPrefix);
}

}
