/*
 * Draws one boss as a list row. Fill sets every widget each time, including those that mark a
 * beaten boss, so a row used again keeps nothing of the boss it showed before.
 */
#include "client/social/challenge/views/BossTeamChallengeElement.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/FighterHelper.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(BossTeamChallengeElement, ui::ListRow) {
    FIELDS(face, weightclassName, stageLabel, bossHealthLabel, healthBar, defeatedBlocker, redDot);
}

void BossTeamChallengeElement::Fill(const TeamChallengeFighterData& boss) {
    const bool isBeaten = boss.IsDefeated();
    face->Show(boss.GetBotAppearance());
    weightclassName->SetText(FighterHelper::WeightClassString(boss.Slot()));
    stageLabel->SetText(Screens_TeamChallengeScreen::Stage(boss.Stage()));
    // HealthShare runs from 0 to 1 while the text takes a percentage, so 0.25 is passed as 25.
    bossHealthLabel->SetText(isBeaten ? Screens_TeamChallengeScreen::Defeated.Text()
                                      : Screens_TeamChallengeScreen::Health(boss.HealthShare() * 100));
    bossHealthLabel->SetColor(ui::Ink::Named(isBeaten ? "bad" : "text"));
    healthBar->SetValue(static_cast<float>(boss.HealthShare()));
    defeatedBlocker->SetActive(isBeaten);
    redDot->SetActive(UserTeamChallengeData::HasRewardToClaim(boss));
}

}
