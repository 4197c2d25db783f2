#include "client/foundation/Constant.h"

#include "base/core/Process.h"
#include "base/engine/Application.h"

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

bool Constant::PlatformSettings::IsWebGLMobile() const {
    return currentPlatform == TargetPlatform::WebGL && Application::Get().isMobile;
}

std::string Constant::AnalyticsEvent::GetFightTypeEventString(FightCategory fightCategory) {
    return "StartFight" + Enumeration::Name(fightCategory);
}

std::string Constant::AnalyticsEvent::GetDisciplineEventFullName(std::string_view action) {
    return "Discipline" + std::string(action);
}

Color Constant::VIPColors::GetColor(int vipLevel) {
    static const Color colors[] = {
        Color::FromBytes(227, 130, 106), Color::FromBytes(225, 255, 254), Color::FromBytes(253, 187, 89),
        Color::FromBytes(160, 207, 233), Color::FromBytes(0, 255, 253),   Color::FromBytes(85, 253, 90),
        Color::FromBytes(213, 83, 248),  Color::FromBytes(124, 255, 218), Color::FromBytes(59, 218, 255),
    };
    return vipLevel >= 1 && vipLevel <= static_cast<int>(std::size(colors)) ? colors[vipLevel - 1] : Color();
}

}
