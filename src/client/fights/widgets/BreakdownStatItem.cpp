/*
 * Fills one row of the fight statistics. Init ties the row to a move group, with its title, ground
 * and sound, and Show then writes both fighters' numbers by running the same code once for each
 * side. Groups without attempts are dimmed rather than hidden.
 */
#include "client/fights/widgets/BreakdownStatItem.h"

#include "base/ui/Label.h"
#include "base/ui/Widget.h"
#include "client/device/audio/AudioManager.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/ProgressBarTweener.h"
#include "shared/data/Storage.h"
#include "shared/tables/MoveGroupGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(BreakdownStatItem, Component) {
    FIELDS(ground, title, leftAttempts, leftSuccess, leftBar, rightAttempts, rightSuccess, rightBar);
}

namespace {

constexpr float emptyGroupAlpha = 0.4F;

// Every second row has a lighter ground, so that players can follow a row across the screen.
bool HasLightGround(std::uint8_t group) {
    const auto& all = BreakdownScore::ShowGroupIds;
    // Counts by the order in which groups are shown, not by their ids: position 0 keeps its
    // ground, position 1 gets the lighter one.
    return (std::ranges::find(all, group) - all.begin()) % 2 == 1;
}

}

void BreakdownStatItem::Init(std::uint8_t group) {
    moveGroupID = group;
    const auto row = Storage::GetGrid<MoveGroupGSI>()->Get(group);
    title->SetText(row ? row->Name() : "");
    if (HasLightGround(group)) ground->SetAlpha(ground->Alpha() / 2);
    AudioManager::Instance().PlaySound(UISound::BreakdownStatisticsElementDrop);
}

void BreakdownStatItem::Show(const ScoreGroup& left, const ScoreGroup& right) {
    Show({leftAttempts, leftSuccess, leftBar}, left);
    Show({rightAttempts, rightSuccess, rightBar}, right);
    // The title dims only when neither fighter tried the move, whereas the numbers dim for each
    // side alone.
    title->SetAlpha(left.Attempts + right.Attempts == 0 ? emptyGroupAlpha : 1);
}

void BreakdownStatItem::Show(const Side& side, const ScoreGroup& score) {
    constexpr float seconds = 0.35F;
    // 3 successes in 4 attempts give 0.75. Zero attempts are handled apart, since 0 / 0 would give
    // NaN.
    const float worked =
        score.Attempts == 0 ? 0 : static_cast<float>(score.Successes) / static_cast<float>(score.Attempts);
    side.attempts->SetText(GlobalizationServiceFormatter::NumberToString(score.Attempts));
    side.success->SetText(GlobalizationServiceFormatter::PercentToString(worked));
    // The bar shows this group's share of the attempts, not the success rate written beside it.
    side.bar->TweenToValue(score.FractionFromTotalAttempts, seconds);
    for (const Ref<ui::Label>& number : {side.attempts, side.success})
        number->SetAlpha(score.Attempts == 0 ? emptyGroupAlpha : 1);
}

}
