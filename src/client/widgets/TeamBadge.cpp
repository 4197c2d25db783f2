#include "client/widgets/TeamBadge.h"

#include "base/ui/Sprite.h"
#include "client/player/DisplayTexts.h"
#include "client/player/TeamData.h"

namespace tolvex {

DESCRIBE(TeamBadge, Component) {
    FIELDS(iconSprite, frameSprite, background);
}

void TeamBadge::Init(std::int32_t iconID, std::int32_t frameID, std::int32_t colorCode, bool allowBackground) {
    const Color color = Util::IntToColor(colorCode);
    iconSprite->SetSpriteName("TeamLogos_Foreground_" + std::to_string(iconID));
    frameSprite->SetSpriteName("TeamLogos_Background_" + std::to_string(frameID));
    for (const auto& sprite : {iconSprite, frameSprite}) {
        sprite->SetEnabled(true);
        sprite->SetColor(color);
    }
    background->SetEnabled(allowBackground);
    background->SetColor(color.WithAlpha(background->Alpha()));
}

void TeamBadge::Init(const TeamData& team, bool allowBackground) {
    const TeamDTO& record = *team.WrappedDTO();
    constexpr float visibleInTheDark = 0.55F;
    Init(record.BadgeIcon, record.BadgeBackground,
         Util::ColorToInt(team.GetTeamColorWithBrightnessLimit(visibleInTheDark)), allowBackground);
}

void TeamBadge::ShowEmpty() {
    for (const auto& sprite : {iconSprite, frameSprite, background})
        sprite->SetEnabled(false);
}

}
