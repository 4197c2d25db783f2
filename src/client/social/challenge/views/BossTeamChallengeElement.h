/*
 * Declares the list row for a boss and the widgets that it fills from the boss's data.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "client/social/challenge/UserTeamChallengeData.h"

namespace tolvex {

namespace ui {
class Label;
class ProgressBar;
}
class FighterPortrait;

// One of the eight bosses: weight class, stage and remaining health.
class BossTeamChallengeElement : public ui::RowOf<TeamChallengeFighterData> {
public:
    DESCRIBED(BossTeamChallengeElement)

protected:
    void Fill(const TeamChallengeFighterData& boss) override;
    // Bosses are stored by slot, so the number is unique in the list and stays the same when an
    // update replaces the boss object.
    std::int64_t IdOf(const TeamChallengeFighterData& boss) const override { return boss.Slot(); }

private:
    Ref<FighterPortrait> face;
    Ref<ui::Label> weightclassName, stageLabel, bossHealthLabel;
    Ref<ui::ProgressBar> healthBar;
    Ref<SceneObject> defeatedBlocker, redDot;
};

}
