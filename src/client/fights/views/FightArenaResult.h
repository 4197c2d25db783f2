#pragma once

#include "base/ui/Label.h"
#include "client/fights/views/FightResultBase.h"

namespace tolvex {

class JudgeScore;
class MultiCurrencyDisplay;
class TrophyBlast;
class TutorialHighlight;
namespace ui {
class Sprite;
}

// The result of a fight: one word, the winner, how they won, and the player's reward.
class FightArenaResult : public FightResultBase {
public:
    void Init() override;
    // Gives the reward again for watching a video.
    void OnMultiplyReward();
    void ShowNavigation(const NavigationStep& step) override;

    DESCRIBED(FightArenaResult)

private:
    void SetupWinBasedUI(const FightWrapper& fight);
    void SetHeadToHeadData(const FightWrapper& fight);
    void ShowTrophies(const FightWrapper& fight);
    void LetTrophiesFly(const FightWrapper& fight);
    // The fighter's new position.
    void ShowStanding(const FightWrapper& fight);
    void CountRecordUp(const std::string& before, const std::string& after);
    void MultiplyReward();
    void PraiseWinner();
    void ExplainPrestige();
    void EndLesson();

    Ref<ui::Label> word, winnerName, loserName, resultCondition, headToHead, trophies, opponentTrophies, standing;
    Ref<SceneObject> score, trophySection;
    Ref<ui::Sprite> trophySign;
    std::vector<Ref<JudgeScore>> judgesScoreElements;
    Ref<MultiCurrencyDisplay> currencyDisplay;
    Ref<SceneObject> multiplyRewardsButton, rewardsMultipliedLabel;
    Ref<TrophyBlast> trophyBlast;
    Ref<TutorialHighlight> prestigeHighlight;
    bool isTeaching = false;
};

}
