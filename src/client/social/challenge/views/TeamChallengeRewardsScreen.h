#pragma once

#include "base/ui/ListRow.h"
#include "client/screens/views/VekScreen.h"
#include "client/social/challenge/UserTeamChallengeData.h"

namespace tolvex {

class FighterPortrait;
class MultiCurrencyDisplay;
class RealtimeTimer;
namespace ui {
class Button;
class Label;
class ListView;
class ProgressBar;
}

// A team member who has damaged the boss.
class TeamChallengeRewardMemberElement : public ui::RowOf<TeamChallengeRewardMemberData> {
public:
    DESCRIBED(TeamChallengeRewardMemberElement)

protected:
    void Fill(const TeamChallengeRewardMemberData& member) override;
    std::int64_t IdOf(const TeamChallengeRewardMemberData& member) const override { return member.MemberID; }

private:
    Ref<ui::Label> memberRank, memberName, memberGymName, memberDamage;
    Ref<MultiCurrencyDisplay> bonusReward;
    Ref<SceneObject> mvpSticker, background;
};

// The team's progress with one boss: each member's damage, and the rewards.
class TeamChallengeRewardsScreen : public ScreenOf<std::uint8_t> {
public:
    void Init() override;
    void RefreshScreen() override;

    void OnClaimClicked();

    DESCRIBED(TeamChallengeRewardsScreen)

private:
    void Fill();
    void HandleBoss(const TeamChallengeFighterData& boss);
    void ToggleClaimButton(const TeamChallengeFighterData& boss);
    void ShowTime(bool canCollect);

    Ref<FighterPortrait> portrait;
    Ref<ui::Label> bossWeightclassLabel, stageAndDiscipline, healthLabel, bossProgressValue, damageRewardMultiplier;
    Ref<ui::Label> noTeamBonusLabel, noFights;
    Ref<ui::Button> claimState; // stands in the place of the claim button, and says why there is none
    Ref<ui::ProgressBar> bossProgressBar;
    Ref<RealtimeTimer> timer;
    Ref<MultiCurrencyDisplay> defeatBonusDisplay, ownReward;
    Ref<SceneObject> claimButton, yours;
    Ref<ui::ListView> grid;
};

}
