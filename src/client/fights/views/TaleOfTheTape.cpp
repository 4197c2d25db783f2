/*
 * Writes two fighter records side by side: names, belts, gyms and body data, then six number rows
 * in which the lower value takes the secondary colour. Show does all of it in one pass through
 * small helpers that work on one fighter or one row, and keeps no data of its own, so it can be
 * called again for another pair. HideNumbers removes just the six rows.
 */
#include "client/fights/views/TaleOfTheTape.h"

#include "base/core/Format.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "shared/rules/FighterSkillHelper.h"
#include "texts/Fighters.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TaleOfTheTape, Component) {
    FIELDS(occasion, leftName, rightName, leftBelt, rightBelt, leftGym, rightGym, leftBody, rightBody, level, skill,
           strength, knockouts, submissions, decisions);
}

namespace {

std::string NameOf(const FighterSimpleDTO& fighter) {
    return ui::Markup::Escape(fighter.Info->FullName());
}

// A belt needs at least one ranked quick fight win among the latest tournament wins; an empty list
// gives none.
bool IsChampion(const FighterSimpleDTO& fighter) {
    return std::ranges::any_of(fighter.LatestFighterTournamentWins,
                               [](const auto& win) { return win->FightCategory == FightCategory::QuickFightRanked; });
}

// Generated opponents have no manager.
void ShowGym(ui::Label& label, const FighterSimpleDTO& fighter) {
    const std::string gym = Util::UppercaseFirst(fighter.Association);
    label.SetText(ui::Markup::Escape(
        fighter.TeamTag.empty() ? gym : Format(Culture::Current(), "{0} [{1}]", gym, fighter.TeamTag)));
    // An empty association hides the label, even if a team tag was written into it.
    label.Object().SetActive(!fighter.Association.empty());
}

std::string BodyOf(const FighterSimpleDTO& fighter) {
    const FighterInfoDTO& info = *fighter.Info;
    // Cuts off the fraction before formatting, so 69.9 goes in as 69, not as 70.
    return Screens_FighterInformation::AgeSuffix(info.Age) + " · " + FighterHelper::GetHeightString(info.Height) +
           " · " + FighterHelper::GetWeightString(std::trunc(info.Weight));
}

// Highlights the better value.
void Compare(const SceneObject& row, std::int32_t left, std::int32_t right) {
    const auto write = [&](const char* side, std::int32_t own, std::int32_t other) {
        auto* const label = row.Find(side)->GetComponent<ui::Label>();
        label->SetText(GlobalizationServiceFormatter::NumberToString(own));
        // Only the strictly lower side is muted. With 12 against 9 that is the right one; with 9
        // against 9 both keep the normal colour.
        label->SetColor(ui::Ink::Named(own < other ? "secondary" : "text"));
    };
    write("left", left, right);
    write("right", right, left);
}

}

void TaleOfTheTape::Show(const std::string& title, const FighterSimpleDTO& left, const FighterSimpleDTO& right) {
    occasion->SetText(title);
    leftName->SetText(NameOf(left));
    rightName->SetText(NameOf(right));
    leftBelt->SetActive(IsChampion(left));
    rightBelt->SetActive(IsChampion(right));
    ShowGym(*leftGym, left);
    ShowGym(*rightGym, right);
    leftBody->SetText(BodyOf(left));
    rightBody->SetText(BodyOf(right));
    // The level comes from MaxSumSkills but the skill row below from SumSkills, so the two rows
    // can favour different fighters.
    Compare(*level, FighterSkillHelper::GetFighterLevel(left.MaxSumSkills),
            FighterSkillHelper::GetFighterLevel(right.MaxSumSkills));
    Compare(*skill, left.SumSkills, right.SumSkills);
    Compare(*strength, left.SumBaseStats, right.SumBaseStats);
    Compare(*knockouts, left.KoTkoWins(), right.KoTkoWins());
    Compare(*submissions, left.SubmissionWins(), right.SubmissionWins());
    Compare(*decisions, left.PointsWins(), right.PointsWins());
}

// Show doesn't switch these rows on again, so they stay hidden through later calls.
void TaleOfTheTape::HideNumbers() {
    for (const auto& row : {level, skill, strength, knockouts, submissions, decisions})
        row->SetActive(false);
}

}
