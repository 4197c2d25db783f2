#pragma once

#include "base/engine/Component.h"
#include "client/fighters/SkillData.h"

namespace tolvex {

class SkillsProgressBar;
class TutorialHighlight;
namespace ui {
class Label;
class ProgressBar;
class RepeatButton;
class Sprite;
}

ENUMERATION(PointsDistributionType, std::int32_t, NewRecruit = 0, EditFighter = 1, ClearSkill = 2);

// A skill to which points are given, or which is cleared. Its owner decides which steps are allowed, and then tells the new
// points. Held buttons step faster and faster.
class PointsDistElement : public Component {
public:
    // Steps up or down; 0 asks what the skill is.
    using Step = Delegate<PointsDistElement&, std::int32_t>;

    void Init(const SkillData& skill, std::uint8_t level, PointsDistributionType type, const Step& onStep,
              const Delegate<const SkillData&>& onCleared = {});
    AllSkillsEnum GetSkill() const { return skillData->Skill; }

    void UpdatePoints(std::int32_t points);
    // After a confirmation these are what he has.
    void SetNewStartValue(std::int32_t value, std::uint8_t level);
    void ToggleMinusAndPlusButtons(bool minusActive, bool plusActive);
    void SetHighlightElementState(bool isHighlighted);
    void SetDisabled();
    // Flashes around the button with which one gives points.
    void TutorialHighlight();
    void DeleteHighlight();

    void PlusPressed();
    void MinusPressed();
    void InfoPressed() { onStep(*this, 0); }
    void OnClearPressed() { onClear(*skillData); }

    DESCRIBED(PointsDistElement)

private:
    Ref<ui::Label> skillNameLabel;
    Ref<ui::Label> pointsLabel;
    Ref<ui::Sprite> icon;
    Ref<SkillsProgressBar> myBar;
    Ref<ui::ProgressBar> skillCapRestrictionBar; // what he can't reach yet, from the right
    Ref<ui::RepeatButton> minusButton;
    Ref<ui::RepeatButton> plusButton;
    Ref<SceneObject> clearButton;
    Ref<SceneObject> highLightFX;

    std::optional<SkillData> skillData; // with the points that are given now
    std::uint8_t fighterLevel = 1;
    std::int32_t startValue = 0;
    bool isEnabled = true;
    Step onStep;
    Delegate<const SkillData&> onClear;
    Ref<tolvex::TutorialHighlight> plusHighlight;
};

}
