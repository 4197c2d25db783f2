#pragma once

#include "base/ui/Pulse.h"
#include "base/ui/Toggle.h"
#include "client/fighters/views/FighterSelect.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// All of the player's fighters. A tap opens the fighter's page.
class FighterSelectRoster : public FighterSelect {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void StatePressed();
    void OpenRecruitingScreen();
    void WeightClassesPressed();
    void Init() override;

    DESCRIBED(FighterSelectRoster)

protected:
    FighterChoice Choice() const override;
    bool IsShown(const FighterInfo& fighter) const override;
    void FightersShown() override;

private:
    void OpenFighter(const FighterPointer& fighter);
    void ShowFocusPoints(std::int64_t);

    // Filter tabs; if none is selected, all fighters are shown.
    Ref<ui::Toggle> ready, training, resting;
    Ref<SceneObject> recruitRedDot;
    // They highlight the recruit button until the player has a fighter.
    Ref<SceneObject> recruitGlow;
    Ref<ui::Pulse> recruitTweenScale;
    Ref<SceneObject> weightClasses;
    Ref<SingleCurrencyDisplay> focusPoints;
};

}
