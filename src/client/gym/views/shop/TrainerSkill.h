#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"

namespace tolvex {

// A skill that a trainer teaches, and its limit in points.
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
