#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"

namespace tolvex {

// A skill with the points up to which a trainer teaches it. Dimmed if they don't teach it.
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
