#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/widgets/NumberLerper.h"
#include "client/widgets/ProgressBarTweener.h"

namespace tolvex {

class AnimatedLevelBar;
class FighterAtWork;
class FightMoveProgressionDisplay;
class StaminaBar;

// The result of a training: the skill counts up to its new value, and the player can repeat the training at once.
class SkillChangeScreen : public PopupOf<EndedTraining> {
public:
    using PopupPanel::Show;
    void Refresh() override;
    void Show() override;
    void OnClose();
    void CloseOnBackButton() override { OnClose(); }
    void RepeatClicked();

    DESCRIBED(SkillChangeScreen)

private:
    void CountUp();
    std::int32_t CapOf(AllSkillsEnum skill) const;
    void Celebrate(const Delegate<>& then);
    void Repeat();
    void TrainAgain();
    bool CanRepeat() const;

    FighterPointer fighter; // may leave the gym meanwhile, on another device
    std::weak_ptr<const void> repeating;
    std::uint8_t levelBefore = 0;
    bool isToBeCelebrated = false;

    Ref<FighterAtWork> work;
    Ref<ui::Label> fighterName;
    Ref<ui::Sprite> skillIcon;
    Ref<ui::Label> skillName;
    Ref<NumberLerper> skillValue;
    Ref<ui::Label> skillChange;
    Ref<SceneObject> levelPlace;
    Ref<AnimatedLevelBar> levelBar; // after the training of a fight skill
    Ref<ProgressBarTweener> bar;    // of a base stat
    Ref<NumberLerper> limit;        // current value and limit of a base stat
    Ref<FightMoveProgressionDisplay> moveProgression;
    Ref<StaminaBar> staminaBar;
    Ref<ui::Label> staminaCost;
    Ref<SceneObject> repeat, close;
    Ref<SceneObject> done; // the only button when the training can't be repeated
};

}
