/*
 * Holds one changeable instance of each group of settings for the process, and builds the
 * analytics names that end in a run-time value.
 */
#include "client/foundation/Constant.h"

#include "base/core/Process.h"

namespace tolvex {

Constant::BuildSettings& Constant::Build() {
    return Process::Get<BuildSettings>();
}

Constant::PlatformSettings& Constant::Platform() {
    return Process::Get<PlatformSettings>();
}

Constant::AnimationSettings& Constant::Animations() {
    return Process::Get<AnimationSettings>();
}

std::string Constant::AnalyticsEvent::GetFightTypeEventString(FightCategory fightCategory) {
    return "StartFight" + Enumeration::Name(fightCategory);
}

std::string Constant::AnalyticsEvent::GetDisciplineEventFullName(std::string_view action) {
    // The action is appended as given, so "Upgrade" becomes "DisciplineUpgrade".
    return "Discipline" + std::string(action);
}

}
