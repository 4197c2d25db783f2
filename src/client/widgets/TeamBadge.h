#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class TeamData;
namespace ui {
class Sprite;
}

// A team's badge: an icon in a frame, in the team's colour.
class TeamBadge : public Component {
public:
    void Init(std::int32_t iconID, std::int32_t frameID, std::int32_t colorCode, bool allowBackground = true);
    void Init(const TeamData& team, bool allowBackground = true);
    void ShowEmpty();

    DESCRIBED(TeamBadge)

private:
    Ref<ui::Sprite> iconSprite;
    Ref<ui::Sprite> frameSprite;
    Ref<ui::Sprite> background;
};

}
