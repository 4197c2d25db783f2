#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// The badge of a VIP level, with its number in the level's colour.
class VIPLevelBadge : public Component {
public:
    void Init(std::int32_t vipLevel); // 0 hides the badge

    DESCRIBED(VIPLevelBadge)

private:
    Ref<ui::Sprite> badgeSprite;
    Ref<ui::Label> levelLabel;
    bool useSmallSprite = false;
};

}
