#pragma once

#include "base/ui/Label.h"
#include "client/fights/views/Fight.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FightResultNavigationsPanel;
class JudgeScore;
class MultiCurrencyDisplay;
class TrophyBlast;
class TutorialHighlight;

// How a fight has ended: one word, the winner before it, how he won, and what it brings the player.
class FightArenaResult : public ScreenOf<Ref<Fight>> {
public:
    void Init() override;
    // The reward once more, for watching a video.
    void OnMultiplyReward();
    bool FeedMessageAllowed(EFeedEventType type) const override;
    void ShowNavigation(const NavigationStep& step) override;

    DESCRIBED(FightArenaResult)

private:
    void SetupWinBasedUI(const FightWrapper& fight);
    void SetHeadToHeadData(const FightWrapper& fight);
    void LetTrophiesFly(const FightWrapper& fight);
    void MultiplyReward();
    void PraiseWinner();
    void ExplainPrestige();
    void EndLesson();
    void Proceed();

    Ref<ui::Label> word, winnerName, resultCondition, headToHead, trophies;
    Ref<SceneObject> score, trophySection;
    std::vector<Ref<JudgeScore>> judgesScoreElements;
    Ref<MultiCurrencyDisplay> currencyDisplay;
    Ref<SceneObject> multiplyRewardsButton;
    Ref<FightResultNavigationsPanel> fightResultNavigationPanel;
    Ref<TrophyBlast> trophyBlast;
    Ref<TutorialHighlight> prestigeHighlight;
    bool isTeaching = false;
};

}
