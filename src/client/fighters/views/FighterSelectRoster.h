#pragma once

#include "client/fighters/views/FighterSelect.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// All fighters of the player. A tap opens the fighter's page.
class FighterSelectRoster : public FighterSelect {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void RecruitPressed();
    void WeightClassesPressed();
    void ClaimRewardsPressed();
    void Init() override;

    DESCRIBED(FighterSelectRoster)

protected:
    FighterChoice Choice() const override;
    void FightersShown(int count) override;

private:
    void OpenFighter(const FighterPointer& fighter);
    void ShowRewards();
    void ClaimRewards();

    Ref<ui::Label> rosterSizeLabel;
    Ref<SceneObject> weightClasses;
    Ref<SingleCurrencyDisplay> focusPoints;
    Ref<RealtimeTimer> nextReward;
    Ref<SceneObject> claimRewards; // what the league pays
};

}
