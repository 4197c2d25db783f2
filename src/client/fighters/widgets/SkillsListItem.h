#pragma once

#include "base/engine/Component.h"
#include "client/fighters/SkillData.h"

namespace tolvex {

class SkillsProgressBar;
class TutorialHighlight;
namespace ui {
class Label;
class Sprite;
}

// One of a fighter's skills: its sign, its name, how far it is and how many points he has.
class SkillsListItem : public Component {
public:
    void Init(const SkillData& skill, std::uint8_t fighterLevel, bool shouldAnimate = true);
    // Of the same skill.
    void UpdateSkillpoints(std::int32_t amount, std::uint8_t fighterLevel);
    void OverrideSkillpointsLabel(const std::string& text);
    void ActivateTutorialLight();
    void DeactivateTutorialLight();

    const std::optional<SkillData>& Skill() const { return skillData; }

    DESCRIBED(SkillsListItem)

private:
    Ref<ui::Label> SkillNameLabel;
    Ref<ui::Label> SkillPoints;
    Ref<ui::Sprite> icon;
    Ref<SkillsProgressBar> progressBar;
    std::optional<SkillData> skillData;
    Ref<TutorialHighlight> highLight;
};

}
