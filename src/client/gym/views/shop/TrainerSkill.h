#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"

namespace tolvex {

// Something that a trainer teaches, and up to how many points.
class TrainerSkill : public Component {
public:
    void Show(std::uint8_t skill, int points);

    DESCRIBED(TrainerSkill)

private:
    Ref<ui::Sprite> icon;
    Ref<ui::Label> skillName;
    Ref<ui::Label> amount;
};

}
