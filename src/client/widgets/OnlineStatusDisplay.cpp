/*
 * Turns the time of a manager's last visit into a label: online, or away for a number of days,
 * hours or minutes. ShowOnlineStatus stores the result and StandOnLight picks the colour from it
 * and from the remembered background, so the two may be called in either order.
 */
#include "client/widgets/OnlineStatusDisplay.h"

#include "base/core/ServerDateTime.h"
#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

std::string Wording(TimeSpan away) {
    const auto number = [](auto of) { return GlobalizationServiceFormatter::NumberToString(of); };
    // The largest unit that fits wins: 26 hours is about 1.08 days, so the text counts days.
    if (away.TotalDays() >= 1) return Screens_TeamMemberInfo::OfflineForDays(number(away.Days()));
    if (away.TotalHours() >= 1) return Screens_TeamMemberInfo::OfflineForHours(number(away.Hours()));
    return Screens_TeamMemberInfo::OfflineForMinutes(number(away.Minutes()));
}

}

DESCRIBE(OnlineStatusDisplay, Component) {
    FIELDS(availabilityStatus);
}

void OnlineStatusDisplay::ShowOnlineStatus(std::int32_t lastOnline) {
    const TimeSpan away = ServerDateTime::PassedFrom(lastOnline);
    // A last visit no longer ago than an average session, in minutes, counts as online.
    isOnline = away.TotalMinutes() <= ConfigHelper::Get(ConfigTypes::avg_session_length);
    availabilityStatus->Object().SetActive(true);
    availabilityStatus->SetText(isOnline ? Screens_TeamMemberInfo::Online : Wording(away));
    StandOnLight(isOnLight);
}

void OnlineStatusDisplay::StandOnLight(bool isLight) {
    isOnLight = isLight;
    availabilityStatus->SetColor(ui::Ink::Named(isLight ? "onAccent" : isOnline ? "good" : "secondary"));
}

void OnlineStatusDisplay::HideOnlineStatus() {
    availabilityStatus->Object().SetActive(false);
}

}
