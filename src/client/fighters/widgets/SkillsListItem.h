#pragma once

#include "base/engine/Component.h"
#include "client/fighters/SkillData.h"

namespace tolvex {

class SkillsProgressBar;
namespace ui {
class Label;
class Sprite;
}

// A fighter's skill: icon, name, progress, and the points with their limit.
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
