#pragma once

#include "base/engine/Component.h"
#include "client/fighters/SkillData.h"

namespace tolvex {

class SkillsProgressBar;
namespace ui {
class Label;
class Sprite;
}

// One of a fighter's skills: its sign, its name, how far it is and how many points he has.
class SkillsListItem : public Component {
public:
    void Init(const SkillData& skill, std::uint8_t fighterLevel);

    DESCRIBED(SkillsListItem)

private:
    Ref<ui::Label> SkillNameLabel;
    Ref<ui::Label> SkillPoints;
    Ref<ui::Sprite> icon;
    Ref<SkillsProgressBar> progressBar;
};

}
