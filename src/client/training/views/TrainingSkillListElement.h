#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"
#include "client/training/TrainingSkill.h"

namespace tolvex {

// A skill to choose for a training: its sign and the points that the fighter has.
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
    Ref<SceneObject> recommended; // for where he comes from
    Ref<SceneObject> capped;      // there is nothing left to learn at his level
    Ref<SceneObject> tooHigh;     // a better gym has to come first
};

}
