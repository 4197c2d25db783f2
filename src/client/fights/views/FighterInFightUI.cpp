/*
 * Shows one fighter's name, team, health and hold during a fight. Init fills in the fixed parts
 * and the starting health, and each later FightStep comes in through UpdateStats, which passes its
 * numbers on to ShowHealth and ShowHold. Those two keep the last values shown, so that the next
 * step or round can build on them. Init has to come first, since it sets the ID by which a step's
 * stats are looked up.
 */
#include "client/fights/views/FighterInFightUI.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/ui/Markup.h"
#include "base/ui/TweenAlpha.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fights/FightData.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/TeamData.h"
#include "client/widgets/TeamBadge.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(FighterInFightUI, Component) {
    FIELDS(face, teamBadge, nameLabel, points, hold, healthbar, submissionBar, critFX, edgeGlow);
}

namespace {

void Flash(ui::TweenAlpha& light) {
    light.ResetToBeginning();
    light.PlayForward();
}

}

void FighterInFightUI::Init(const ParticipantData& participant, const Record<TeamDTO>& team) {
    fighterID = participant.ID();
    if (participant.MaxHp < 1)
        Log::e(Format("Max HP started at or below 0. Inital value: {0}", participant.MaxHp), LogGroup::Fights);
    face->GetComponentInChildren<FighterPortrait>(Inactive::Include)
        ->Show(AppearanceData(*participant.FighterInfo->fighterSimpleDTO()->Info));
    nameLabel->SetText(ui::Markup::Escape(
        team ? Format(Culture::Current(), "{0} [{1}]", participant.FullName(), team->Tag) : participant.FullName()));
    teamBadge->Object().SetActive(team != nullptr);
    if (team) teamBadge->Init(TeamData(team));
    localStoredCurrentMaxHP = static_cast<float>(participant.MaxHp);
    healthbar->Setup(localStoredCurrentMaxHP, static_cast<float>(participant.StartingHP));
    // The starting HP is also the first recoverable limit, and ShowHealth stores it over the MaxHp
    // kept above. With a MaxHp of 100 and a start at 80, the bar is scaled to 100 but the limit is
    // 80.
    ShowHealth(static_cast<float>(participant.StartingHP), static_cast<float>(participant.StartingHP), true);
    ShowHold(0);
}

void FighterInFightUI::StartNewRound(bool isFirstRound) {
    ShowHold(0);
    if (!isFirstRound) ShowHealth(localStoredCurrentMaxHP, localStoredCurrentMaxHP, true);
}

void FighterInFightUI::UpdateStats(const FightStep& step) {
    const FightStepStats& stats = step.GetIndividualStats(fighterID);
    ShowHold(stats.SubmissionLevel);
    if (stats.Health != localStoredHP) ShowHealth(stats.Health, stats.HealthMax, false);
    if (step.IsCrit()) Flash(stats.IsAttacker() ? *edgeGlow : *critFX);
}

void FighterInFightUI::ShowHealth(float current, float recoverable, bool atOnce) {
    localStoredHP = current;
    localStoredCurrentMaxHP = recoverable;
    healthbar->UpdateValue(current, recoverable, atOnce);
    // Rounded up, so that a fighter with 0.3 HP left shows 1 and not 0. Negative health shows 0.
    points->SetText(GlobalizationServiceFormatter::NumberToString(std::max(0, static_cast<int>(std::ceil(current)))));
}

void FighterInFightUI::ShowHold(std::uint8_t level) {
    const bool isHeld = level > 0;
    hold->SetActive(isHeld);
    healthbar->Object().SetActive(!isHeld);
    points->Object().SetActive(!isHeld);
    // The bar is initialized only when a hold begins, not when it goes from level 2 to 3. The old
    // level is needed for this test, so submissionLevel is assigned afterwards.
    if (isHeld && submissionLevel == 0) submissionBar->Init();
    submissionLevel = level;
    if (isHeld) submissionBar->ChangeSubmission(level);
}

}
