#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"
#include "client/training/TrainingSkill.h"

namespace tolvex {

// A skill in the training selection: its icon and the fighter's points, in grey if the gym can't increase them.
class TrainingSkillListElement : public ui::RowOf<TrainingSkill> {
public:
    DESCRIBED(TrainingSkillListElement)

protected:
    void Fill(const TrainingSkill& skill) override;
    std::int64_t IdOf(const TrainingSkill& skill) const override { return skill.SkillID(); }
    void ShowChosen(bool isChosen) override;

private:
    Color restingColor;
    Color numberColor;

    Ref<ui::Widget> ground;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> number;
    Ref<SceneObject> recommended; // for the fighter's origin
    Ref<SceneObject> capped;      // the limit for the fighter's level is reached
    Ref<SceneObject> tooHigh;     // requires a better gym
};

}
