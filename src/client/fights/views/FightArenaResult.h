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

// How a fight has ended: one word, the winner before it, how he won, and what it brings the player.
class FightArenaResult : public FightResultBase {
public:
    void Init() override;
    // The reward once more, for watching a video.
    void OnMultiplyReward();
    void ShowNavigation(const NavigationStep& step) override;

    DESCRIBED(FightArenaResult)

private:
    void SetupWinBasedUI(const FightWrapper& fight);
    void SetHeadToHeadData(const FightWrapper& fight);
    void ShowTrophies(const FightWrapper& fight);
    void LetTrophiesFly(const FightWrapper& fight);
    // Where that has brought the player's fighter.
    void ShowStanding(const FightWrapper& fight);
    void CountRecordUp(const std::string& before, const std::string& after);
    void MultiplyReward();
    void PraiseWinner();
    void ExplainPrestige();
    void EndLesson();

    Ref<ui::Label> word, winnerName, resultCondition, headToHead, trophies, opponentTrophies, standing;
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
