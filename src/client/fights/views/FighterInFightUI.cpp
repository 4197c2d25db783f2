#include "client/fights/views/FighterInFightUI.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fights/FightData.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(FighterInFightUI) {
    d.Base<Component>()
        .Field("face", &FighterInFightUI::face)
        .Field("nameLabel", &FighterInFightUI::nameLabel)
        .Field("points", &FighterInFightUI::points)
        .Field("hold", &FighterInFightUI::hold)
        .Field("healthbar", &FighterInFightUI::healthbar)
        .Field("submissionBar", &FighterInFightUI::submissionBar);
}

void FighterInFightUI::Init(const ParticipantData& participant) {
    fighterID = participant.ID();
    if (participant.MaxHp < 1)
        Log::e(Format("Max HP started at or below 0. Inital value: {0}", participant.MaxHp), LogGroup::Fights);
    face->GetComponentInChildren<FighterPortrait>()->Show(
        AppearanceData(*participant.FighterInfo->fighterSimpleDTO()->Info));
    nameLabel->SetText(ui::Markup::Escape(participant.FullName()));
    localStoredCurrentMaxHP = static_cast<float>(participant.MaxHp);
    healthbar->Setup(localStoredCurrentMaxHP, static_cast<float>(participant.StartingHP));
    submissionBar->Setup(100, 0);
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
}

void FighterInFightUI::ShowHealth(float current, float recoverable, bool atOnce) {
    localStoredHP = current;
    localStoredCurrentMaxHP = recoverable;
    healthbar->UpdateValue(current, recoverable, atOnce);
    points->SetText(std::to_string(std::max(0, static_cast<int>(std::ceil(current)))));
}

// A new hold begins anew, whatever an earlier one had reached.
void FighterInFightUI::ShowHold(std::uint8_t level) {
    const bool begins = submissionLevel == 0 && level > 0;
    submissionLevel = level;
    submissionBar->Object().SetActive(level > 0);
    hold->Object().SetActive(level > 0);
    if (level == 0) return;
    submissionBar->UpdateValue(level, level, begins);
    hold->SetText(std::to_string(level) + " %");
}

}
