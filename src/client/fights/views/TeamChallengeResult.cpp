/*
 * Shows how much health one fight took from the opponent on the right side, as numbers, shares of
 * the maximum and a falling bar. Init computes all values and starts the LetBarFall routine; a tap
 * stops that routine and jumps to the end, using the healthLeft share that Init stored.
 */
#include "client/fights/views/TeamChallengeResult.h"

#include "base/ui/DualProgressBar.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/NumberLerper.h"
#include "client/widgets/ProgressBarTweener.h"
#include "texts/Teams.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TeamChallengeResult, FightResultBase) {
    FIELDS(nameLabel, startingHealthLabel, healthLeftLabel, damageShare, damageDoneLabel, healthBar, falling,
           defeatedFX, blow);
}

void TeamChallengeResult::Init() {
    FightResultBase::Init();
    using Formatter = GlobalizationServiceFormatter;
    const ParticipantData& boss = Subject()->Right();
    const auto start = static_cast<std::int32_t>(boss.StartingHP);
    // Negative health counts as 0, and anything below 0.5 rounds to 0 and so shows the boss as
    // defeated. With 800 at the start, 249.6 at the end and a maximum of 1000, end is 250, damage
    // is 550, and the bar falls from 0.8 to 0.25.
    const auto end = static_cast<std::int32_t>(std::lround(std::max(boss.EndingHP, 0.F)));
    const std::int32_t damage = std::max(start - end, 0);
    const auto shareOf = [&](std::int32_t health) {
        // The lower bound of 1 avoids a division by zero.
        return static_cast<float>(health) / static_cast<float>(std::max(boss.MaxHp, 1));
    };
    const auto told = [&](std::int32_t health) -> std::string {
        return Screens_TeamChallengeResultScreen::StatFormatting(Formatter::NumberToString(health),
                                                                 Formatter::PercentToString(shareOf(health)));
    };
    nameLabel->SetText(ui::Markup::Escape(boss.FullName()));
    startingHealthLabel->SetText(told(start));
    healthLeftLabel->SetText(told(end));
    damageShare->SetText(Formatter::PercentToString(shareOf(damage)));
    damageDoneLabel->StartLerp(0, damage);
    defeatedFX->SetActive(end == 0);
    blow->SetActive(end > 0); // a defeated boss needs no number
    healthLeft = shareOf(end);
    opening = StartRoutine(LetBarFall(shareOf(start), healthLeft));
}

// The previous value stays visible behind the bar.
Routine TeamChallengeResult::LetBarFall(float from, float to) {
    healthBar->SetValue(from);
    healthBar->SetExtraValue(from);
    co_await RealSeconds(0.6);
    falling->TweenToValue(from, to, 0.9F);
}

void TeamChallengeResult::ScreenTapped() {
    FightResultBase::ScreenTapped();
    // Has to stop first: a routine still in its 0.6 second wait would otherwise replay the fall
    // after the tap.
    opening.Stop();
    falling->TweenToValue(healthLeft, 0);
    damageDoneLabel->SetInstantValue(damageDoneLabel->Value());
}

}
