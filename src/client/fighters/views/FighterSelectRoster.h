#pragma once

#include "base/ui/Toggle.h"
#include "client/fighters/views/FighterSelect.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// All fighters of the player. A tap opens the fighter's page.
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

    // The tabs; without one of these, all are shown.
    Ref<ui::Toggle> ready, training, resting;
    Ref<SceneObject> recruitRedDot;
    Ref<SceneObject> recruitGlow; // calls for a first fighter
    Ref<SceneObject> weightClasses;
    Ref<SingleCurrencyDisplay> focusPoints;
};

}
