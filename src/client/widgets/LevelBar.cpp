/*
 * Turns a fighter's skill points into a level number, a progress text and a bar with two values.
 * Init takes the level from the highest sum ever reached and uses it for all three, so a lower
 * current sum does not lower the level.
 */
#include "client/widgets/LevelBar.h"

#include "base/ui/DualProgressBar.h"
#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/messages/FighterRecords.h"
#include "shared/rules/FighterSkillHelper.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(LevelBar, Component) {
    OPTIONAL_FIELDS(skillpoints);
    FIELDS(bar);
    OPTIONAL_FIELDS(levelNumber);
}

void LevelBar::Init(const FighterSimpleDTO& fighter, bool isOwned) {
    const std::int32_t most = fighter.MaxSumSkills;
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(most);
    const std::int32_t now = isOwned ? fighter.SumSkills : most;
    const std::int32_t unassigned = fighter.UnassignedFighterSkillPoints.value_or(0);
    InitLevel(level);
    if (skillpoints) skillpoints->SetText(SkillpointsLabel(now, level, unassigned));
    // Unassigned points count as progress: with 500 now, 700 at most and 50 unassigned, the two
    // values stand for 550 and 750 points.
    bar->SetValue(FighterSkillHelper::LevelBarFillValue(now + unassigned, level));
    // For another manager's fighter, the first value already uses the highest sum, so a second
    // would only repeat it.
    bar->SetExtraValue(isOwned ? FighterSkillHelper::LevelBarFillValue(most + unassigned, level) : 0);
}

void LevelBar::InitLevel(std::uint8_t level) {
    // The number is optional, so a layout without it can still use the bar.
    if (levelNumber) levelNumber->SetText(GlobalizationServiceFormatter::NumberToString(level));
}

std::string LevelBar::SkillpointsLabel(std::int32_t skillpoints, std::uint8_t level, std::int32_t unassigned) {
    const std::int32_t threshold =
        FighterSkillHelper::GetSkillpointsThresholdForNextLevel(skillpoints, level, unassigned);
    // A threshold below 1 means that there is no next level to count towards.
    if (threshold < 1) return Game_Common::MaxLevel;
    const std::int32_t gained = FighterSkillHelper::GetCurrentSkillpoints(skillpoints, level, unassigned);
    return Game_Common::Unit1OutOfUnit2(GlobalizationServiceFormatter::NumberToString(gained),
                                        GlobalizationServiceFormatter::NumberToString(threshold));
}

}
