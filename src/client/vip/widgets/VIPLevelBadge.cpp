/*
 * Sets a level's badge sprite, number and colour, and hides the badge for levels of 0 or less.
 * Callers use this to leave out a neighbour that doesn't exist.
 */
#include "client/vip/widgets/VIPLevelBadge.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// The colours of the stones in the badges. Higher levels share the last badge.
constexpr std::array<std::string_view, 10> LevelColors{"E3826A", "D6ECEA", "FDBB59", "A0CFE9", "1FD8D6",
                                                       "55E05A", "C653E8", "5CE8C0", "3BC4FF", "FFFFFF"};

}

DESCRIBE(VIPLevelBadge, Component) {
    FIELDS(badgeSprite, levelLabel, useSmallSprite);
}

void VIPLevelBadge::Init(std::int32_t vipLevel) {
    Object().SetActive(vipLevel > 0);
    if (vipLevel <= 0) return;
    // Level 12 gets look 10 and the last colour but still shows the number 12. The looks count
    // from 1 and the colours from 0, hence the index `look - 1` below.
    const std::size_t look = std::min(static_cast<std::size_t>(vipLevel), LevelColors.size());
    badgeSprite->SetSpriteName((useSmallSprite ? "vipSmall" : "vip") + std::to_string(look));
    levelLabel->SetText(std::to_string(vipLevel));
    levelLabel->SetColor(ui::Ink::Named(LevelColors.at(look - 1)));
}

}
