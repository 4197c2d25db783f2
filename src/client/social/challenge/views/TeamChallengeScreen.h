/*
 * Lets the player pick one of the team's bosses, see its health, and go on to the fight or the
 * rewards. Shown and Hidden form a pair that adds and removes the subscriptions, while Init and
 * ReturnTo load the data. New data enters through ShowBosses or HandleBoss, and both lead to
 * ShowBoss for the selected slot.
 */
#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/social/challenge/UserTeamChallengeData.h"

namespace tolvex {

class ProgressBarTweener;
class RealtimeTimer;
class RedDotComponent;
class SingleCurrencyDisplay;
namespace ui {
class Label;
class ListRow;
class ListView;
}

// The bosses of the player's team: all eight side by side, and the selected one in large.
class TeamChallengeScreen : public VekScreen {
public:
    void Init() override;
    void ReturnTo() override;
    void RefreshScreen() override;

    void StartFight();
    void OpenBossFightDetailsScreen();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(TeamChallengeScreen)

private:
    void Load();
    void HandleLoaded(bool succeeded);
    void Leave();
    void ShowBosses();
    // The parameter suits the currency notifier; its default lets Shown call the method directly.
    void UpdateCredits(std::int64_t oldValue = 0);
    void ShowTime();
    void HandleRowPressed(ui::ListRow& row);
    void Choose(std::uint8_t slot);
    void HandleBoss(const TeamChallengeFighterData& boss);
    void ShowBoss(const TeamChallengeFighterData& boss);
    void ShowWays(const TeamChallengeFighterData& boss);

    Ref<ui::ListView> elements;
    Ref<SceneObject> details, noMoreAttemptsIndicator, fightButton, priceParent, detailsRedDot;
    Ref<RedDotComponent> fightRedDot;
    Ref<SceneObject> bossStand;
    Ref<ui::Label> stageLabel, bossName, descriptionLabel, healthLabel, mvpMemberName, progressButtonLabel;
    Ref<ProgressBarTweener> healthBar;
    Ref<ui::Label> attemptsLeftLabel, timerWhat;
    Ref<ui::Label> recoveringIndicator; // says why the boss can't be fought
    Ref<RealtimeTimer> resetTimer;
    Ref<SingleCurrencyDisplay> attemptCost, currentCreditsCount;
    // Slot of the selected boss. 0 means none yet, which makes ShowBosses pick one.
    std::uint8_t chosen = 0;
};

}
